// What the game says when nobody plays any more, and when the network is gone.
#include "engine/net/Reachability.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/services/alerts/KestrovAlertIdleUser.h"
#include "game/services/alerts/KestrovNoInternetUser.h"
#include "tests/PlayedGame.h"
#include "tests/TakeBreak.h"

namespace {

struct Ear : Component {
    bool* isTold = nullptr;
    void OnPause(bool isPaused) override { *isTold |= isPaused; }
};

class AlertsTest : public PlayedGame {
protected:
    AlertsTest() { TheBattle().inTutorial->SetValue(false); }
    KestrovAlertIdleUser& idle = *TheWorld().Find<KestrovAlertIdleUser>();
    KestrovNoInternetUser& offline = *TheWorld().Find<KestrovNoInternetUser>();

    void BeginLevel() {
        TheRun().beforeLoadingLevel->Raise();
        TakeBreak(game);
    }
};

TEST_F(AlertsTest, AGameLeftAloneCountsDownAndEnds) {
    idle.secondIdleTimeToCatch.SetValue(20);
    idle.secondToKeepPopupActive.SetValue(5);
    game.Run(30);
    EXPECT_FALSE(idle.IsOpen()) << "a simulated game has no player who could leave";
    idle.checkIfUserIsIdle->SetValue(true);
    idle.ResumeCheckIdle();
    game.Run(19);
    Hand::Get().TapAt({5, 5});
    game.Run(19);
    EXPECT_FALSE(idle.IsOpen());
    ASSERT_TRUE(RunUntil(game, [&] { return idle.IsOpen(); }));
    finger.Tap("Here", 18);
    EXPECT_FALSE(idle.IsOpen()) << "twenty seconds anew";
    game.Run(7);
    EXPECT_FALSE(game.HasQuit());
    bool isTold = false;
    TheWorld().Create("Ear").Add<Ear>().isTold = &isTold;
    EXPECT_TRUE(RunUntil(game, [&] { return game.HasQuit(); }));
    EXPECT_TRUE(isTold) << "who leaves may want reminders";
}

TEST_F(AlertsTest, AMissingNetworkIsNamedOnce) {
    PretendReachability(Reachability::None);
    BeginLevel();
    ASSERT_TRUE(offline.IsOpen());
    idle.OpenAlertDialog();
    EXPECT_TRUE(idle.IsOpen() && !offline.IsOpen()) << "one alert at a time: nobody is there to read the other, which would hold the battle for hours";
    game.Run(1);
    finger.Tap("Here");
    BeginLevel();
    EXPECT_FALSE(offline.IsOpen()) << "he knows";
    game.Pause(true);
    game.Pause(false);
    TakeBreak(game);
    EXPECT_TRUE(offline.IsOpen()) << "whoever comes back hears it again";
    PretendReachability(Reachability::LocalArea);
    BeginLevel();
    PretendReachability(Reachability::None);
    BeginLevel();
    ASSERT_TRUE(offline.IsOpen());
    PretendReachability(Reachability::Carrier);
    game.Run(1.2);
    EXPECT_FALSE(offline.IsOpen());
}

}  // namespace
