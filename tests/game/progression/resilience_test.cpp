// The resilience rewards: one gift at a time, each paid once, level after level, whatever a save or the clock says.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/hero/HeroData.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/progression/resilience/ResilienceSteps.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "tests/ByTap.h"
#include "tests/Find.h"
#include "tests/Finger.h"
#include "tests/Owned.h"

namespace {

class ResilienceTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Finger finger{game};
    ResilienceRewardsManagerSO& gifts = Find<ResilienceRewardsManagerSO>("ResilienceRewards");

    void SetUp() override {
        for (auto* part : {"AssetsBox", "WeaponManagers", "Supplies", "InterfaceManagers", "ResilienceWindow"}) Find<Template>(part).Instantiate();
    }
    void Begin() {
        gifts.Initialize();
        TheRun().currentLevel->SetValue(7);
        ASSERT_TRUE(gifts.Initialized());
    }
    /// Has the current gift wait as if that many hours had passed.
    void Wait(double hours) {
        game.Run(1);
        gifts.OnEnable();
        auto start = DateTime::Parse("2026-01-05T08:00:00").value() - TimeSpan::FromHours(hours);
        gifts.save->Set("TimeStartStep", "(" + start.ToText() + ")");
        gifts.Initialize();
        gifts.CheckEndClaim();
    }
};

TEST_F(ResilienceTest, OneGiftAfterTheOtherAndThenTheNextLevel) {
    Begin();
    game.Run(0.1);
    ByTap([] { Find<SharedVoidEvent>("OpenResilience").Raise(); });
    gifts.ClaimRewardStep({}, 1);
    EXPECT_EQ(gifts.StepLevel(), 1) << "it isn't ready";
    auto isNew = [] { return KV_AlertManager::HasAlert("Main/ResilienceReward"); };
    auto countReady = [this] { game.Run(0.6); return KV_AlertManager::CountGifts("Main/ResilienceReward"); };
    EXPECT_TRUE(countReady() == 0 && isNew()) << "no gift calls before it can be taken";
    int claims = 0, upgrades = 0;
    gifts.OnClaim.Register(&gifts, [&] { ++claims; });
    gifts.OnResilienceLevelUpgrade.Register(&gifts, [&] { upgrades += claims == 4; });
    for (int step = 1; step <= 4; ++step) {
        Wait(2);
        EXPECT_FALSE(gifts.Claiming());
        EXPECT_EQ(countReady(), 1);
        finger.Tap("Claim");
        EXPECT_EQ(claims, step);
        gifts.ClaimRewardStep({}, step);
        EXPECT_EQ(claims, step) << "paid once";
        EXPECT_TRUE(gifts.Claiming());
        EXPECT_EQ(countReady(), 0);
        EXPECT_EQ(isNew(), step == 4) << "the next round";
    }
    EXPECT_EQ(upgrades, 1);
    EXPECT_EQ(gifts.Level(), 2);
    EXPECT_EQ(gifts.StepLevel(), 1);
    EXPECT_EQ(Ingots(), 20);
    auto& ranger = Find<HeroData>("Ranger");
    EXPECT_FALSE(ranger.Locked()) << "the second hero is the last of them";
    gifts.steps[0]->steps[3]->reward.CollectReward();
    EXPECT_EQ(Ingots(), 20 + ranger.PurchaseConfiguration.Value) << "who had bought him gets that back";
}

TEST_F(ResilienceTest, DamagedSavesAndClocksKeepNobodyWaiting) {
    struct Case { int level, step; const char* start; int thenLevel, thenStep; double mostHours; };
    const Case cases[] = {{1, 5, "(2026-01-05T07:59:00)", 2, 1, 0.5}, {9, 2, "(2026-01-05T07:00:00)", 9, 2, 3},
                          {0, -3, "?", 1, 1, 0}, {1, 3, "(2031-01-01T00:00:00)", 1, 3, 2}};
    for (auto [level, step, start, thenLevel, thenStep, mostHours] : cases) {
        gifts.OnEnable();
        gifts.save->Set("Level", level);
        gifts.save->Set("StepLevel", step);
        gifts.save->Set("Claiming", true);
        gifts.save->Set("TimeStartStep", start);
        Begin();
        EXPECT_EQ(gifts.Level(), thenLevel);
        EXPECT_EQ(gifts.StepLevel(), thenStep);
        EXPECT_LE(gifts.TimeLeftStep().TotalHours(), mostHours);
    }
    double left = gifts.TimeLeftStep().TotalHours();
    game.Run(60);
    gifts.OnEnable();
    Begin();
    EXPECT_LT(gifts.TimeLeftStep().TotalHours(), left) << "it comes nearer with each start";
}

}  // namespace
