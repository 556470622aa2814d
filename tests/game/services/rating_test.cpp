// When the player is asked for stars, and what comes of them.
#include "engine/prefs/Preferences.h"
#include "engine/services/Reports.h"
#include "engine/services/Service.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/services/rating/RateManager.h"
#include "tests/PlayedGame.h"
#include "tests/RestartableGame.h"
#include "tests/TakeBreak.h"

namespace {

class RatingTest : public PlayedGame {
protected:
    RatingTest() {
        TheBattle().inTutorial->SetValue(false);
        rating.ratingLevels->SetValue({5, 12, 25});
    }
    RateManager& rating = *TheWorld().Find<RateManager>();

    /// Wins a level. True if the player is asked for a rating in the break after it.
    bool Win(int level) {
        TheRun().currentLevel->SetValue(level);
        TheRun().onLevelWin->Raise();
        TakeBreak(game);
        return rating.IsOpen();
    }
    void Choose(const char* star) {
        game.Run(0.6);  // until the window takes taps
        finger.Tap(star);
        finger.Tap("Rate", 2);
    }
};

TEST_F(RatingTest, HeIsAskedAtSomeLevelsUntilHeRates) {
    EXPECT_FALSE(Win(4));
    EXPECT_TRUE(Win(5));
    game.Run(18);
    EXPECT_TRUE(rating.IsOpen());
    game.Run(2);
    EXPECT_FALSE(rating.IsOpen()) << "who doesn't answer isn't held up";
    EXPECT_FALSE(Win(5));
    EXPECT_TRUE(Win(12));
    Choose("Star3");
    EXPECT_FALSE(Reports::Find("review")) << "three stars are kept from the store";
    EXPECT_FALSE(Win(25));
}

TEST_F(RatingTest, ManyStarsLeadToTheStore) {
    ASSERT_TRUE(Win(25));
    EXPECT_EQ(Preferences::Plain().GetInt("showedRate"), 1) << "this was the last time";
    game.Run(0.6);
    for (auto* star : {"Star5", "Star4"}) {
        finger.Tap(star, 0);
        finger.Tap("Rate", 0);
    }
    game.Run(8);
    EXPECT_EQ(std::ranges::count(Reports::GetAll(), "review", &Report::name), 1) << "however fast he taps";

    rating.storeAddress = "https://store.test";
    Services::Script({.to = "review", .failure = ServiceError::Request});
    rating.NativeRate();
    game.Run(1);
    ASSERT_TRUE(Reports::Find("web page"));
    EXPECT_EQ(Reports::Find("web page")->GetText("address"), "https://store.test/store/apps/details?id=games.kestrov.ashwalk");
}

using RatingLaterTest = RestartableGame;

TEST_F(RatingLaterTest, WhoEndsTheGameRightAfterHisVictoryIsAskedNextTime) {
    for (int run : {0, 1, 2}) {
        Begin({.seed = 3});
        EnterBattle(*game);
        if (run > 0) {
            TakeBreak(*game);
            EXPECT_EQ(TheWorld().Find<RateManager>()->IsOpen(), run == 1) << "once";
            continue;
        }
        TheRun().currentLevel->SetValue(12);
        TheRun().onLevelWin->Raise();
    }
}

}  // namespace
