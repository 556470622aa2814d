// Fixture for tests that open sections and tap in them: a game whose battle runs.
#pragma once
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/OpenPage.h"
#include <gtest/gtest.h>

class PlayedGame : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "content", .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Finger finger{game};

    /// The battle runs, and these locks are open, such as "CampLock".
    explicit PlayedGame(std::initializer_list<const char*> locks = {}) {
        EnterBattle(game);
        for (auto* lock : locks) Find<TabLockedButton>(lock).Unlock();
    }

    void Open(std::string_view page) { OpenPage(game, page); }
    void Close(std::string_view page) { ClosePage(game, page); }
};
