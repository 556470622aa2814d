// Fixture `Startup` for tests of the start: the program's own way from its first scene to a running level, with a data folder that
// outlasts the game.
#pragma once
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/startup/intro/BuildScenes.h"
#include "tests/Find.h"
#include "tests/RunUntil.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

inline bool IsLevelRunning() { return TheRun().IsPlaying(); }

/// Seconds from the first scene to a running level; 99 if it never runs.
inline double Enter(Application& game) {
    game.LoadScene(BuildScenes::GetFirst());
    return RunUntil(game, IsLevelRunning, 99) ? Time::Unscaled() : 99;
}

class Startup : public testing::Test {
protected:
    std::filesystem::path data = std::filesystem::temp_directory_path() / ("ashwalk-startup-" + std::to_string(getpid()));
    ApplicationOptions options{.data = data, .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")};
    Startup() { std::filesystem::remove_all(data); }
    ~Startup() override { std::filesystem::remove_all(data); }
};
