#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/spare/tutorial/Conditions.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/actions/LoopActions.h"
#include "tests/PlayedGame.h"

namespace {

/// Counts how often a condition told of its fulfilment.
struct Listener : Object {
    int told = 0;
    explicit Listener(TutorialCondition& to) { to.onCompleteCondition.Register(this, [this] { ++told; }); }
};

struct Tutorials : PlayedGame {};

TEST_F(Tutorials, AConditionHearsWhatComesAfterItsStart) {
    SharedVoidEvent event;
    ConditionEvent condition;
    condition.Event = Ref(&event);
    condition.timeToStartTrigger = 2;
    Listener listener(condition);
    event.Raise();
    EXPECT_FALSE(condition.IsConditionCompleted()) << "nobody has started it";
    condition.StartCondition();
    game.Run(1);
    event.Raise();
    EXPECT_FALSE(condition.IsConditionCompleted()) << "it doesn't listen yet";
    game.Run(2);
    event.Raise();
    event.Raise();
    EXPECT_TRUE(condition.IsConditionCompleted());
    EXPECT_EQ(listener.told, 1);
    condition.ResetCondition();
    EXPECT_FALSE(condition.IsConditionCompleted());
}

TEST_F(Tutorials, SeveralConditionsHoldTogether) {
    SharedBool wanted;
    ConditionBool isWanted;
    isWanted.BoolVariable = Ref(&wanted);
    CoditionCurrency isRich;
    isRich.currency = Currency::Ingot;
    isRich.value = 100;
    Conditions all, any;
    all.TutorialConditions = any.TutorialConditions = {Ref<TutorialCondition>(&isWanted), Ref<TutorialCondition>(&isRich)};
    any.Operator = ConditionOperator::Or;
    Listener both(all), one(any);
    auto& ingots = Find<KV_Currency>("Ingot");
    ingots.SetValue(20);
    all.StartCondition();
    any.StartCondition();
    ingots.SetValue(50);
    EXPECT_FALSE(any.IsConditionCompleted());
    ingots.SetValue(100);
    EXPECT_TRUE(any.IsConditionCompleted());
    EXPECT_FALSE(all.IsConditionCompleted());
    wanted.SetValue(true);
    EXPECT_TRUE(all.IsConditionCompleted());
    EXPECT_EQ(both.told + one.told, 2);
    all.TutorialConditions = any.TutorialConditions = {};
    EXPECT_TRUE(all.IsConditionCompleted());
    EXPECT_FALSE(any.IsConditionCompleted());
}

TEST_F(Tutorials, NobodyExplainsTwoThingsAtOnce) {
    ConditionSilence nobodyExplains;
    EXPECT_TRUE(nobodyExplains.IsConditionCompleted());
    Find<KV_Currency>("Food").Earn(5);  // the player's first food: he is told what it is for
    game.Run(1.5);
    EXPECT_FALSE(nobodyExplains.IsConditionCompleted());
    game.Run(5);
    EXPECT_TRUE(nobodyExplains.IsConditionCompleted());
}

TEST_F(Tutorials, AlliesOfThisVisitAreNotYetCollected) {
    ConditionAllies hasAny, hasCollected, recruits;
    hasAny.Condition = ConditionAllies::TypeCondition::AlreadyRecruited;
    hasCollected.Condition = ConditionAllies::TypeCondition::AlreadyRecruitedCollected;
    auto& roster = *TheAllies().roster;
    recruits.StartCondition();
    roster.Recruit(roster.Allies()[0], true);
    EXPECT_TRUE(recruits.IsConditionCompleted());
    EXPECT_TRUE(hasAny.IsConditionCompleted());
    EXPECT_EQ(hasCollected.IsConditionCompleted(), !roster.RecruitedThisSection());
}

TEST_F(Tutorials, TheHandPointsAtWhatCanBePaid) {
    LoopActionUpgrade loop, another;
    Object ear;
    int shown = 0, hidden = 0;
    TheTutorial().forceTutorialPointer->RegisterPlain({&ear, [&] { ++shown; }});
    TheTutorial().forceHideTutorialPointer->Register(&ear, [&] { ++hidden; });
    auto& money = Find<KV_Currency>("Money");
    double price = UpgradeManager::GetNextPrice(UpgradeType::Income);
    for (double amount : {0., price, price + 1}) {
        money.SetValue(amount);
        loop.Update();
        another.Update();
    }
    EXPECT_EQ(std::pair(shown, hidden), std::pair(1, 0)) << "one hand can't do both";
    money.SetValue(price - 1);
    loop.Update();
    EXPECT_EQ(std::pair(shown, hidden), std::pair(1, 1));
    loop.EndLoop();
    EXPECT_EQ(hidden, 1) << "it is gone already";
}

}  // namespace
