// The wheel of fortune: how many spins a day brings, and that each prize is paid once, whenever the game ends.
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/services/Service.h"
#include "engine/time/GameClock.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/wheel/UIWheelOfFortune.h"
#include "game/sidegames/wheel/UIWheelOfFortuneClaim.h"
#include "game/sidegames/wheel/WOF_Slices.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/TakeBreak.h"
#include "tests/WatchVideo.h"

namespace {

using Spin = WheelOfFortuneManager::Spin;

class WheelTest : public RestartableGame {
protected:
    WheelTest() { Start("2026-01-05T08:00:00"); }

    /// Starts the game with a wheel on which every slice brings ten ingots.
    void Start(const char* time) {
        Begin({.simulated = DateTime::Parse(time)});
        Wheel().opens = {};
        for (auto& slice : Wheel().wheelSlices->Slices) slice.Reward = {.Currency = Currency::Ingot, .Amount = 10};
        EnterBattle(*game);
    }
    WheelOfFortuneManager& Wheel() { return *TheSidegames().wheel; }
    static void BuySpins() { Statics<Content>().Find<SharedVoidEvent>("OnPurchaseSpins")->Raise(); }
    void Pass(double seconds) { Statics<GameClock>().Pass(seconds); game->Run(2); }
};

TEST_F(WheelTest, ADayHasOneFreeSpinAndFourPaidOnesWithARestBetween) {
    EXPECT_EQ(Wheel().GetNextSpin(), Spin::Free);
    game->Run(1);
    EXPECT_EQ(KV_AlertManager::CountGifts("Main/ButtonWheel"), 1);
    Wheel().Roll();
    for (int paid = 0; paid < 4; ++paid) {
        EXPECT_EQ(Wheel().GetNextSpin(), Spin::Resting);
        Wheel().Roll();
        EXPECT_EQ(Wheel().SpinsLeft(), 4 - paid) << "nobody spins while it rests";
        Pass(601);
        EXPECT_EQ(Wheel().GetNextSpin(), Spin::Paid);
        EXPECT_TRUE(KV_AlertManager::HasAlert("Main/ButtonWheel"));
        EXPECT_EQ(KV_AlertManager::CountGifts("Main/ButtonWheel"), 0) << "what costs something is no gift";
        Wheel().RewardRoll();
    }
    Pass(601);
    EXPECT_EQ(Wheel().GetNextSpin(), Spin::NoneToday);
    ByTap([] { TheWorld().Find<UIWheelOfFortune>()->Open(); });
    game->Pause(true);
    BuySpins();
    EXPECT_EQ(Wheel().BankRolls(), 11);
    game->Pause(false);
    EXPECT_EQ(Wheel().BankRolls(), 10) << "one turns when he is back";
    EXPECT_TRUE(Wheel().RewardedSlice());
    EXPECT_EQ(Wheel().GetNextSpin(), Spin::Banked);
    for (auto* time : {"2026-01-07T08:00:00", "2026-01-07T08:01:00"}) {
        Start(time);
        EXPECT_EQ(Wheel().SpinsLeft(), 5) << time;
    }
    EXPECT_EQ(Wheel().GetNextSpin(), Spin::Free) << "also before what was bought";
    ByTap([] { TheWorld().Find<UIWheelOfFortune>()->Open(); });
    BuySpins();
    EXPECT_EQ(Wheel().BankRolls(), 20);
    EXPECT_EQ(Wheel().GetNextSpin(), Spin::Free) << "also right after a bought one";
    Wheel().Roll();
    EXPECT_EQ(Wheel().GetNextSpin(), Spin::Banked) << "and that doesn't rest";
    EXPECT_EQ(Wheel().BankRolls(), 20);
}

TEST_F(WheelTest, SpinsThatComeWhenHeHasLeftTheWheelWaitForHimAndSaySo) {
    BuySpins();
    EXPECT_EQ(Wheel().BankRolls(), 11);
    EXPECT_FALSE(Wheel().RewardedSlice()) << "he hasn't turned it";
    TakeBreak(*game);
    EXPECT_TRUE(TheWorld().Find<UIPopupReward>()->IsOpen()) << "nobody would notice";
    Start("2026-01-05T08:01:00");
    EXPECT_EQ(Wheel().BankRolls(), 11);
}

TEST_F(WheelTest, APrizeIsPaidOnceAlsoOverAKill) {
    double before = Ingots();
    Wheel().wheelSlices->Slices.resize(1);  // it stops at the first one, whose number is 0
    Wheel().Roll();
    EXPECT_EQ(Ingots(), before);
    Start("2026-01-05T08:01:00");
    EXPECT_EQ(Ingots(), before + 10);
    Wheel().Claim({});
    Start("2026-01-05T08:02:00");
    EXPECT_EQ(Ingots(), before + 10);
    Wheel().save->Set("OwedSlice", 99);
    Start("2026-01-05T08:03:00");
    EXPECT_EQ(Ingots(), before + 10) << "there is no such slice any more";
}

TEST_F(WheelTest, ThePrizeComesWhenItHasStoppedAndNeverOverWhatHeHasOpenedMeanwhile) {
    UIWindow &wheel = *TheWorld().Find<UIWheelOfFortune>(), &prize = *TheWorld().Find<UIWheelOfFortuneClaim>();
    UIWindow& other = *TheWorld().Find<UIPopupReward>();
    TheRun().currentLevel->SetValue(90);
    Finger finger(*game);
    ByTap([&] { wheel.Open(); });
    finger.Tap("Spin");
    EXPECT_TRUE(RunUntil(*game, [&] { return prize.IsOpen(); })) << "he only looked on";
    double before = Ingots();
    finger.Tap("Collect");
    EXPECT_EQ(Ingots(), before + 10);

    Pass(601);
    Services::Script({.to = "ads.show", .delaySeconds = 2, .times = 1});
    ByTap([&] { wheel.Open(); });
    finger.Tap("Pay", 0.1);
    wheel.Close();
    ByTap([] { UIPopupReward::Show("×1", "Food"); });
    WatchVideo(*game);
    game->Run(1);
    EXPECT_TRUE(Wheel().RewardedSlice());
    EXPECT_TRUE(other.IsOpen());
    EXPECT_FALSE(prize.IsOpen());
    other.Close();
    EXPECT_TRUE(RunUntil(*game, [&] { return prize.IsOpen(); }));
}

}  // namespace
