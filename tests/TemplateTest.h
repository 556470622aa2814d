// The base of tests of small components: a test writes a template "Made" and looks at what becomes of it, with all of the game's
// content loaded.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "tests/WriteContent.h"

class TemplateTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Content& content = Statics<Content>();
    Object ear;

    SceneObject& Make(std::string text) {
        WriteContent(std::move(text));
        SceneObject& made = content.Find<Template>("Made")->Instantiate();
        game.Run(0.1);
        return made;
    }
};
