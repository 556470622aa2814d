// The perseverance ladder: one step after the other, each paid once, and all again in the next cycle.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/ladder/PerseveranceManager.h"
#include "game/progression/ladder/PerseveranceSteps.h"
#include "game/store/products/IAPItemData.h"
#include "game/save/KV_SaveGroup.h"

namespace {

class LadderTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    PerseveranceManager& ladder = *Statics<Content>().Find<PerseveranceManager>("PerseveranceManager");

    void SetUp() override {
        Statics<Content>().Find<Template>("AssetsBox")->Instantiate();
        ladder.QuestToUnlock = 0;
        ladder.Init();
    }
    double Has(std::size_t step) const { return GameBoxHelper::GetCurrency(ladder.Steps[step]->Currency)->Value(); }
};

TEST_F(LadderTest, OnlyTheCurrentStepIsTakenAndOnlyOnce) {
    ladder.ReceiveRewardStep(ladder.Steps[3]);
    EXPECT_EQ(Has(3), 0);
    for (int taps = 0; taps < 3; ++taps) ladder.ReceiveRewardStep(ladder.Steps[0]);
    EXPECT_EQ(Has(0), ladder.Steps[0]->Amount);
    EXPECT_TRUE(ladder.IsCurrent(ladder.Steps[1]));
    while (ladder.CurrentStep()) ladder.ReceiveRewardStep(ladder.CurrentStep());
    EXPECT_EQ(ladder.CurrentStepIndex(), int(ladder.Steps.size()));
    ladder.Refresh();
    EXPECT_TRUE(ladder.IsCurrent(ladder.Steps[0]));
}

TEST_F(LadderTest, WhoPaidGetsItAlsoWhenTheLadderMovedOn) {
    ladder.ReceivePaidStep(ladder.Steps[1]);
    EXPECT_EQ(Has(1), ladder.Steps[1]->Amount);
    ladder.Steps[2]->IAPItem->ReceiveItems();
    EXPECT_EQ(Has(2), ladder.Steps[2]->Amount);
    EXPECT_EQ(ladder.CurrentStepIndex(), 0);
    ladder.perseveranceSave->Set("Step", 2);
    for (int deliveries = 1; deliveries <= 2; ++deliveries) {
        ladder.ReceivePurchasedStep(ladder.Steps[2]->IAPItem);
        EXPECT_EQ(ladder.CurrentStepIndex(), 3);
        EXPECT_EQ(Has(2), ladder.Steps[2]->Amount * float(1 + deliveries)) << "each was paid for";
    }
}

TEST_F(LadderTest, ACycleEndsOnceWhateverTheClockDoes) {
    ladder.ReceiveRewardStep(ladder.Steps[0]);
    ladder.perseveranceSave->Set("StartTime", "(2026-01-06T20:00:00)");  // the clock went back since
    ladder.Init();
    EXPECT_EQ(ladder.CurrentStepIndex(), 1);
    ladder.perseveranceSave->Set("StartTime", "nonsense");
    ladder.Init();
    EXPECT_EQ(ladder.CurrentStepIndex(), 0);
    EXPECT_EQ(ladder.GetTimeLeft().TotalHours(), 48);
}

}  // namespace
