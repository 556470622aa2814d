// The resilience rewards: one gift at a time, each paid once, level after level, whatever a save or the clock says.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/time/GameClock.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/progression/resilience/ResilienceSteps.h"
#include "game/save/KV_SaveGroup.h"
#include "tests/RestartableGame.h"

namespace {

class ResilienceTest : public RestartableGame {
protected:
    ResilienceRewardsManagerSO* gifts = nullptr;

    void SetUp() override { Start(); }
    void Start() {
        Begin({.seed = 5});
        for (auto* part : {"AssetsBox", "Supplies"}) Statics<Content>().Find<Template>(part)->Instantiate();
        gifts = Statics<Content>().Find<ResilienceRewardsManagerSO>("ResilienceRewards");
    }
    void ReachLevel() {
        gifts->Initialize();
        AssetsBox::LevelVariable()->SetValue(7);
        ASSERT_TRUE(gifts->Initialized());
    }
    void Wait(double hours) {
        Statics<GameClock>().Pass(hours * 3600);
        gifts->CheckEndClaim();
    }
};

TEST_F(ResilienceTest, OneGiftAfterTheOtherAndThenTheNextLevel) {
    ReachLevel();
    gifts->ClaimRewardStep({}, 1);
    EXPECT_EQ(gifts->StepLevel(), 1) << "it isn't ready";
    int claims = 0, upgrades = 0;
    gifts->OnClaim.Register(gifts, [&] { ++claims; });
    gifts->OnResilienceLevelUpgrade.Register(gifts, [&] { upgrades += claims == 3; });
    for (int step = 1; step <= 3; ++step) {
        Wait(2);
        EXPECT_FALSE(gifts->Claiming());
        for (int taps = 0; taps < 3; ++taps) gifts->ClaimRewardStep({}, step);
        EXPECT_EQ(claims, step);
        EXPECT_TRUE(gifts->Claiming());
    }
    EXPECT_EQ(upgrades, 1);
    EXPECT_EQ(gifts->Level(), 2);
    EXPECT_EQ(gifts->StepLevel(), 1);
    EXPECT_EQ(GameBoxHelper::GetCurrency(Currency::Ingot)->Value(), 20);
}

TEST_F(ResilienceTest, DamagedSavesAndClocksKeepNobodyWaiting) {
    struct Case { int level, step; const char* start; int thenLevel, thenStep; double mostHours; };
    for (auto [level, step, start, thenLevel, thenStep, mostHours] : {Case{1, 4, "(2026-01-05T07:59:00)", 2, 1, 0.5}, {9, 2, "(2026-01-05T07:00:00)", 9, 2, 3}, {0, -3, "?", 1, 1, 0}, {1, 3, "(2031-01-01T00:00:00)", 1, 3, 2}}) {
        Start();
        gifts->save->Set("Level", level), gifts->save->Set("StepLevel", step), gifts->save->Set("Claiming", true), gifts->save->Set("TimeStartStep", start);
        ReachLevel();
        EXPECT_EQ(gifts->Level(), thenLevel);
        EXPECT_EQ(gifts->StepLevel(), thenStep);
        EXPECT_LE(gifts->TimeLeftStep().TotalHours(), mostHours);
    }
}

}  // namespace
