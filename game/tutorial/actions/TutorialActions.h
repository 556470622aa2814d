// What steps can do at their beginning and end, apart from calls that data wires.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/types.h"
#include "game/progression/types.h"
#include "game/tutorial/data/TutorialAction.h"

class TutorialReference;
class TutorialSet;
class TutorialStep;

/// The camp's camera goes to a place beside its first one.
class ActionCampSectionCamera : public TutorialAction {
public:
    Vector3 targetPosition{0};
    void DoAction(int, const std::string&) override;
    FIELDS(ActionCampSectionCamera, TutorialAction, targetPosition)
};

/// Drops show it, from the referenced object to the purse.
class ActionGiveCurrency : public TutorialAction {
public:
    ::Currency Currency = ::Currency::Money;
    Needed<TutorialReference> referencePosition;
    int Amount = 0, DropAmount = 0;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionGiveCurrency, TutorialAction, Currency, referencePosition, Amount, DropAmount)
};

/// What he lacks of that amount, so that nobody stands before a step that he can't pay.
class ActionGiveCurrencyIfNecessary : public TutorialAction {
public:
    ::Currency Currency = ::Currency::Money;
    float AmountNecessary = 0;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionGiveCurrencyIfNecessary, TutorialAction, Currency, AmountNecessary)
};

class ActionPulseObjects : public TutorialAction {
public:
    bool Array = true;  // all of References that are lists; else those of Reference
    std::vector<Ref<TutorialReference>> References;
    Ref<TutorialReference> Reference;
    bool PulseAll = false;
    std::vector<int> ListToPulse;
    Vector3 Punch{0.15f, 0.15f, 0};
    int Duration = 1;  // seconds
    void DoAction(int, const std::string&) override;
    FIELDS(ActionPulseObjects, TutorialAction, Array, References, Reference, PulseAll, ListToPulse, Punch, Duration)
private:
    void Pulse(const TutorialReference&, int index) const;
};

/// A challenge's card shows it open, though it is still locked.
class ActionSetVisualUnlockChallenge : public TutorialAction {
public:
    ChallengeType challenge = ChallengeType::BossRush;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionSetVisualUnlockChallenge, TutorialAction, challenge)
};
