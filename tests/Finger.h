// A player's finger for tests of the running game. It does only what his could, scrolling to what lies further down, and the
// test fails where he would be stuck.
#pragma once
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include "game/ui/windows/LevelBreak.h"
#include <gtest/gtest.h>

class Finger {
public:
    explicit Finger(Application& game) : game(game) {}

    /// Like everybody, he waits a moment for what is still on its way.
    void Tap(std::string_view button, double seconds = 1) const {
        Wait([&] { Button* found = Hand::FindButton(button); return found && Hand::CanReach(found->GetObject()); });
        Button* wanted = Hand::FindButton(button);
        ASSERT_TRUE(wanted) << "there is no " << button;
        Tap(wanted->GetObject(), seconds);
    }
    void Tap(const SceneObject& wanted, double seconds = 1) const {
        Ref<SceneObject> object(const_cast<SceneObject*>(&wanted));
        Wait([&] { return !object || Hand::CanReach(*object); });
        ASSERT_TRUE(object) << "it has gone";
        ASSERT_TRUE(Hand::Get().Tap(wanted)) << wanted.name << " " << Hand::WhyNot(wanted);
        while (Hand::Get().IsBusy()) game.Step(1.0 / 30);
        game.Run(seconds);
    }
    /// Whoever knows the game is taught nothing; and nothing opens by itself.
    static void SkipTutorials() {
        if (LevelBreak::HasInstance()) LevelBreak::Instance()->SetEnabled(false);
        Statics<Content>().Find<SharedVoidEvent>("PauseTutorial")->Raise();
        for (auto* lesson : TheWorld().FindAll<SubTutorialManager>()) TheWorld().Destroy(lesson->GetObject());
    }

private:
    void Wait(const std::function<bool()>& until) const {
        for (int frames = 0; frames < 60 && !until(); ++frames) game.Step(1.0 / 30);
    }
    Application& game;
};
