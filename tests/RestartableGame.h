// Fixture for tests of stored progress: a game with a data folder of its own, which a test can end and start again, as a player does.
#pragma once
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "game/save/versions/PatchNotesData.h"
#include "tests/Find.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

class RestartableGame : public testing::Test {
protected:
    /// In memory, where the system has such a folder: it outlives a killed program, and no test waits for a disk.
    std::filesystem::path memory = "/dev/shm";
    std::filesystem::path data = (exists(memory) ? memory : std::filesystem::temp_directory_path()) / fmt::format("ashwalk-test-{}", getpid());
    std::unique_ptr<Application> game;

    RestartableGame() { std::filesystem::remove_all(data); }
    ~RestartableGame() override { game = nullptr; std::filesystem::remove_all(data); }

    /// Ends the game if it runs, and starts it with what it had saved. It is Monday morning, unless the test says otherwise.
    void Begin(ApplicationOptions options = {}) {
        game = nullptr;
        options.data = data;
        if (!options.simulated) options.simulated = DateTime::Parse("2026-01-05T08:00:00");
        game = std::make_unique<Application>(options);
        // Else the news of this version open as soon as a test comes back at level 6 or later.
        if (auto* news = Statics<Content>().Find<PatchNotesData>("PatchNotes")) news->LevelToStartShow = std::numeric_limits<int>::max();
    }
    /// Starts the game with this in place of its own content.
    void Restart(std::string content = "{}") {
        Begin({.content = Folders::Game() / "tests/engine/content"});
        Statics<Content>().Add("test.json", std::move(content));
        Statics<Content>().Bind();
        Statics<Content>().EnableAll();
    }
};
