// Conditions on variables, events, sections, time and other conditions.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/tutorial/conditions/ConditionKinds.h"

class KV_SaveGroup;
class TabData;
class TutorialReference;

enum class ConditionOperator { And, Or };
NAMES(ConditionOperator, And, Or)

template <class List, class Holds>
bool AllOrAny(ConditionOperator which, const List& list, Holds holds) {
    return which == ConditionOperator::And ? std::ranges::all_of(list, holds) : std::ranges::any_of(list, holds);
}

/// The event was raised, with whatever arguments.
class ConditionEvent : public LatchedCondition {
public:
    Needed<SharedEventBase> Event;
    FIELDS(ConditionEvent, LatchedCondition, Event)
protected:
    void Listen(bool isOn) override;
};

class ConditionBool : public WatchedCondition {
public:
    Needed<SharedBool> BoolVariable;
    bool Value = true;
    bool IsConditionCompleted() const override { return BoolVariable->GetValue() == Value; }
    FIELDS(ConditionBool, WatchedCondition, BoolVariable, Value)
protected:
    void Listen(bool isOn) override { Hear(BoolVariable->onChange, isOn); }
};

/// Holds from the level after Value on.
class ConditionLevelPassed : public WatchedCondition {
public:
    int Value = 0;
    bool IsConditionCompleted() const override { return TheRun().Level() > Value; }
    FIELDS(ConditionLevelPassed, WatchedCondition, Value)
protected:
    void Listen(bool isOn) override { Hear(TheRun().currentLevel->onChange, isOn); }
};

class ConditionGameState : public WatchedCondition {
public:
    KV_GameState state = KV_GameState::Playing;
    bool isEqual = true;
    bool IsConditionCompleted() const override { return (TheRun().gameState->GetValue() == state) == isEqual; }
    FIELDS(ConditionGameState, WatchedCondition, state, isEqual)
protected:
    void Listen(bool isOn) override { Hear(TheRun().gameState->onChange, isOn); }
};

class ConditionIsTabOpened : public WatchedCondition {
public:
    Needed<TabData> tab;
    bool open = true;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionIsTabOpened, WatchedCondition, tab, open)
protected:
    void Listen(bool isOn) override;
};

class ConditionWaitDelay : public TutorialCondition {
public:
    float Delay = 0;  // seconds
    bool UnscaledTime = true;
    bool IsConditionCompleted() const override { return ended; }
    void StartCondition() override;
    void StopCondition() override { delay.Kill(); }
    void ResetCondition() override { ended = false; delay.Kill(); }
    FIELDS(ConditionWaitDelay, TutorialCondition, Delay, UnscaledTime)
private:
    void EndDelay() { ended = true; Complete(); }

    bool ended = false;
    Tween delay;
};

/// The player has tapped what the current step highlights, or anything once he has had the time to read the step.
class ConditionWasRead : public PolledCondition {
public:
    bool IsConditionCompleted() const override;
    FIELDS(ConditionWasRead, PolledCondition)
};

/// No tutorial has shown a step for that long, and no WhatFor explains anything just now.
class ConditionSilence : public PolledCondition {
public:
    float seconds = 20;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionSilence, PolledCondition, seconds)
};

/// The player is on the road, nothing lies over it, and nothing is about to open by itself.
class ConditionFreeRoad : public PolledCondition {
public:
    bool IsConditionCompleted() const override;
    FIELDS(ConditionFreeRoad, PolledCondition)
};

/// Several conditions together.
class Conditions : public TutorialCondition {
public:
    std::vector<Ref<TutorialCondition>> TutorialConditions;
    ConditionOperator Operator = ConditionOperator::And;
    bool IsConditionCompleted() const override;
    void StartCondition() override;
    void StopCondition() override;  // each of its conditions listens on until it holds
    void ResetCondition() override;
    FIELDS(Conditions, TutorialCondition, TutorialConditions, Operator)
private:
    void OnAnyConditionComplete() { if (IsConditionCompleted()) Complete(); }
};

/// A tap reaches the referenced object.
class ConditionInReach : public PolledCondition {
public:
    Needed<TutorialReference> reference;
    int index = 0;             // of a list
    bool canBeHidden = false;  // it is enough that the object is active
    bool IsConditionCompleted() const override;
    FIELDS(ConditionInReach, PolledCondition, reference, index, canBeHidden)
};

/// The number that a save has under that key is above 0.
class ConditionSaved : public PolledCondition {
public:
    Needed<KV_SaveGroup> save;
    std::string key;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionSaved, PolledCondition, save, key)
};
