// The perseverance ladder: one step after the other, each paid once, and all again in the next cycle.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/ladder/PerseveranceManager.h"
#include "game/progression/ladder/PerseveranceSteps.h"
#include "game/progression/ladder/UIPerseveranceReward.h"
#include "game/store/products/IAPItemData.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/ByTap.h"
#include "tests/Find.h"
#include "tests/Finger.h"

namespace {

// Runs the ladder's manager directly and through its window, in a simulated game with a fixed seed
// and start time. ReceiveRewardStep pays just the step that is current, while ReceivePaidStep and
// ReceivePurchasedStep pay whatever step the player bought and move the ladder on if that step was
// current. Where the ladder stands and when its cycle began lie in perseveranceSave, so the tests
// write there and call Init to bring about a state. SetUp has to put the parts into the world
// before Init.
class LadderTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    PerseveranceManager& ladder = Find<PerseveranceManager>("PerseveranceManager");

    void SetUp() override {
        for (auto* part : {"AssetsBox", "InterfaceManagers", "PerseveranceWindow"}) Find<Template>(part).Instantiate();
        ladder.QuestToUnlock = 0;
        TheRun().currentLevel->SetValue(3);  // coupons count
        ladder.Init();
    }
    double Has(std::size_t step) const { return GameBoxHelper::GetCurrency(ladder.Steps[step]->Currency)->Value(); }
};

TEST_F(LadderTest, OnlyTheCurrentStepIsTakenAndOnlyOnce) {
    // The ladder stands at step 0, so asking for step 3 pays nothing.
    ladder.ReceiveRewardStep(ladder.Steps[3]);
    EXPECT_EQ(Has(3), 0);
    game.Run(0.1);
    ByTap([] { Find<SharedVoidEvent>("OpenPerseverance").Raise(); });
    for (auto& step : ladder.Steps) {
        auto cards = TheWorld().FindAll<UIPerseveranceReward>([&](auto& card) { return card.step == step; });
        ASSERT_EQ(cards.size(), 1u);
        using enum PerseveranceSteps::ActionType;
        // With a coupon in hand the tap pays at once and no video has to run.
        if (step->Action == RV) Find<KV_Currency>("Coupon").Earn(1);
        if (step->Action == IAP) ladder.ReceivePaidStep(step);
        else Finger(game).Tap(step->Action == RV ? cards[0]->buttonRV->GetObject() : cards[0]->button->GetObject());
        EXPECT_TRUE(ladder.IsCompleted(step)) << step->name;
        // Read after the payment, so a currency that several steps share doesn't disturb the
        // comparison.
        double before = GameBoxHelper::GetCurrency(step->Currency)->Value();
        ladder.ReceiveRewardStep(step);
        EXPECT_EQ(GameBoxHelper::GetCurrency(step->Currency)->Value(), before) << step->name << " is paid once";
    }
    EXPECT_EQ(Has(6), ladder.Steps[6]->Amount);
    ladder.Refresh();
    EXPECT_TRUE(ladder.IsCurrent(ladder.Steps[0]));
}

TEST_F(LadderTest, WhoPaidGetsItAlsoWhenTheLadderMovedOn) {
    ladder.ReceivePaidStep(ladder.Steps[1]);
    EXPECT_EQ(Has(1), ladder.Steps[1]->Amount);
    ladder.Steps[2]->IAPItem->ReceiveItems();
    EXPECT_EQ(Has(2), ladder.Steps[2]->Amount);
    EXPECT_EQ(ladder.CurrentStepIndex(), 0);
    // Makes step 2 current. The first delivery moves the ladder to 3, the second finds it there
    // and leaves it, but both pay: with the one above that is two, then three times the amount.
    ladder.perseveranceSave->Set("Step", 2);
    for (int deliveries = 1; deliveries <= 2; ++deliveries) {
        ladder.ReceivePurchasedStep(ladder.Steps[2]->IAPItem);
        EXPECT_EQ(ladder.CurrentStepIndex(), 3);
        EXPECT_EQ(Has(2), ladder.Steps[2]->Amount * float(1 + deliveries)) << "each was paid for";
    }
}

TEST_F(LadderTest, ACycleEndsOnceWhateverTheClockDoes) {
    ladder.ReceiveRewardStep(ladder.Steps[0]);
    // 36 hours ahead of the simulated clock; the step reached is kept.
    ladder.perseveranceSave->Set("StartTime", "(2026-01-06T20:00:00)");  // the clock went back since
    ladder.Init();
    EXPECT_EQ(ladder.CurrentStepIndex(), 1);
    // A start that can't be read begins a new cycle, at step 0 with the full 48 hours.
    ladder.perseveranceSave->Set("StartTime", "nonsense");
    ladder.Init();
    EXPECT_EQ(ladder.CurrentStepIndex(), 0);
    EXPECT_EQ(ladder.GetTimeLeft().TotalHours(), 48);
}

}  // namespace
