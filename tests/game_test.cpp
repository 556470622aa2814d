// The whole game, played headless by its scripted player.
#include "app/player/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "tests/EnterBattle.h"
#include "tests/WriteContent.h"
#include <filesystem>
#include <unistd.h>

// Two runs share one data folder: the first plays 300 seconds from nothing, the second only 3, so
// it reaches the same level only by finding what the first left there.
TEST(Game, APlayerGetsOnAndFindsHisProgressAgain) {
    // The process id keeps test processes that run side by side out of each other's folder.
    auto data = std::filesystem::temp_directory_path() / ("ashwalk-game-" + std::to_string(getpid()));
    std::filesystem::remove_all(data);
    auto play = [&](double seconds) {
        Application game({.data = data, .seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
        game.LoadScene("05_Main");
        Autoplay::Begin();
        game.Run(seconds);
        // The level is read before game is destroyed at the end of the lambda; the next call
        // builds a new one.
        return TheRun().currentLevel->GetValue();
    };
    int reached = play(300);
    EXPECT_GT(reached, 3);
    EXPECT_GE(play(3), reached);
    std::filesystem::remove_all(data);
}

TEST(Game, APlayerWhoIsStuckSaysWhere) {
    Application game({.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    // The shift of 400 exceeds the button's height of 184, which puts Claim wholly beyond the
    // window's edge.
    WriteContent(R"({"Template": {"Trap": {"Canvas": {"order": 99}, "layers": [{"layers": [], "on": "veil"},
        {"name": "Claim", "use": "Button", "size": [600, 184], "at": [0.5, 1], "shift": [0, 400]}]}}})");
    EnterBattle(game);
    Statics<Content>().Find<Template>("Trap")->Instantiate();
    Autoplay::Begin();
    LogCapture log;
    game.Run(DeadEnd::patience + 20);
    EXPECT_TRUE(game.HasQuit());
    EXPECT_TRUE(log.Has("stuck in Trap: nothing here can be touched; Claim lies outside the window"));
}
