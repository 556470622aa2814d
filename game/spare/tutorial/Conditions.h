// More conditions for steps of tutorials.
#pragma once
#include "engine/shared/SharedList.h"
#include "game/economy/EconomyBoard.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/conditions/FeatureConditions.h"
#include "game/tutorial/conditions/GenericConditions.h"

class HeroTree;
class SupplyDropConfiguration;
class TutorialSet;
class TutorialStep;

// Fulfilled while a shared number is exactly Value. A number that jumps from 2 to 4 doesn't fulfil
// a Value of 3, so choose a value that the variable really takes.
class ConditionInt : public WatchedCondition {
public:
    Needed<SharedInt> IntVariable;
    int Value = 0;
    bool IsConditionCompleted() const override { return IntVariable->GetValue() == Value; }
    FIELDS(ConditionInt, WatchedCondition, IntVariable, Value)
protected:
    void Listen(bool isOn) override { Hear(IntVariable->onChange, isOn); }
};

/// Like ConditionIsTabOpened, but it can ignore the tab's events at first, for timeToStartTrigger seconds.
class ConditionOnOpenTab : public LatchedCondition {
public:
    Needed<TabData> tab;
    // true waits for the tab to be open, false for it to be closed; this also selects the event
    // that Listen() hears.
    bool open = true;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionOnOpenTab, LatchedCondition, tab, open)
protected:
    void Listen(bool isOn) override;
};

// Looks up the name of each set in the board's list of completed tutorials, so a set's
// TutorialName must stay the same as the one recorded there.
class ConditionTutorialsCompleted : public WatchedCondition {
public:
    std::vector<Ref<TutorialSet>> Tutorials;
    // And asks for all of Tutorials, Or for one of them.
    ConditionOperator Operator = ConditionOperator::And;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionTutorialsCompleted, WatchedCondition, Tutorials, Operator)
protected:
    // Only additions are heard, because completing a tutorial adds its name to the list.
    void Listen(bool isOn) override { Hear(TheTutorial().completedTutorials->onAdd, isOn); }
};

/// Whether steps of a tutorial are completed. The tutorial must belong to the main pack.
class ConditionStepsTutorialCompleted : public WatchedCondition {
public:
    Needed<TutorialSet> Tutorial;
    // These must be steps of Tutorial, since each is looked up by its position there.
    std::vector<Ref<TutorialStep>> Steps;
    ConditionOperator Operator = ConditionOperator::And;
    // Where the positions of completed steps are read from, under a key that ends with the
    // tutorial's name. If nothing is saved there, no step counts as completed.
    Usual<KV_SaveGroup> tutorialSave;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionStepsTutorialCompleted, WatchedCondition, Tutorial, Steps, Operator, tutorialSave)
protected:
    void Listen(bool isOn) override;
};

/// Fulfilled when the current quest changes, that is when the last one's reward was collected.
class ConditionCollectQuest : public LatchedCondition {
public:
    FIELDS(ConditionCollectQuest, LatchedCondition)
protected:
    void Listen(bool isOn) override;
};

/// The player has collected a crate on the road.
class ConditionCollectCrate : public LatchedCondition {
public:
    FIELDS(ConditionCollectCrate, LatchedCondition)
protected:
    void Listen(bool isOn) override { Hear(*TheEconomy().onCollectCrate, isOn); }
};

// Compares a running count with a minimum, so supplies opened before the step began count, too.
class ConditionAmountSupplyOpened : public WatchedCondition {
public:
    int amountOpened = 1;
    Usual<SupplyDropConfiguration> weaponSupply;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionAmountSupplyOpened, WatchedCondition, amountOpened, weaponSupply)
protected:
    void Listen(bool isOn) override;
};

// Compares the player's amount of one currency with a fixed value, again after each change of that
// amount.
class CoditionCurrency : public WatchedCondition {
public:
    // A new comparison needs a case in IsConditionCompleted(), or it gives false, and its name in
    // NAMES below.
    enum class Condition { IsEqual, IsGreaterThan, IsLessThan, IsGreaterThanOrEqual, IsLessThanOrEqual };
    // Listen() looks up the event through this field, so it must not change between the calls that
    // begin and end listening.
    Currency currency = Currency::Money;
    int value = 0;
    Condition condition = Condition::IsGreaterThanOrEqual;
    bool IsConditionCompleted() const override;
    FIELDS(CoditionCurrency, WatchedCondition, currency, value, condition)
protected:
    void Listen(bool isOn) override;
};
NAMES(CoditionCurrency::Condition, IsEqual, IsGreaterThan, IsLessThan, IsGreaterThanOrEqual, IsLessThanOrEqual)

class ConditionPlayerInCombat : public PolledCondition {
public:
    bool IsConditionCompleted() const override;
    FIELDS(ConditionPlayerInCombat, PolledCondition)
};

class ConditionExpeditionLeaderSelected : public PolledCondition {
public:
    // Passed as it is to GetExpedition(); if that finds no expedition, the condition isn't
    // fulfilled.
    int indexExpedition = 0;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionExpeditionLeaderSelected, PolledCondition, indexExpedition)
};

class ConditionNodeIsTrained : public PolledCondition {
public:
    Needed<HeroTree> tree;
    std::string ID;
    // A minimum: with 2, a node trained three times still fulfils the condition.
    int trainedAmount = 1;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionNodeIsTrained, PolledCondition, tree, ID, trainedAmount)
};

class ConditionNodeIsTraining : public PolledCondition {
public:
    Needed<HeroTree> tree;
    std::string ID;
    // false waits until the node isn't being trained, which can be true before its training or
    // after it.
    bool training = true;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionNodeIsTraining, PolledCondition, tree, ID, training)
};

class ConditionWeaponSelected : public PolledCondition {
public:
    Needed<SharedVariable<WeaponSet>> weaponSelected;
    // false turns the comparison round: the condition then holds while a weapon other than Weapon
    // is selected.
    bool Selected = true;
    WeaponSet Weapon{};
    bool IsConditionCompleted() const override { return (weaponSelected->GetValue() == Weapon) == Selected; }
    FIELDS(ConditionWeaponSelected, PolledCondition, weaponSelected, Selected, Weapon)
};
