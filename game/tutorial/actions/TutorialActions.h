// The actions that tutorial steps can run at their beginning and end, besides the calls that data wires to OnStart and OnEnd.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/types.h"
#include "game/progression/types.h"
#include "game/tutorial/data/TutorialAction.h"

class TutorialReference;
class TutorialSet;
class TutorialStep;

/// Moves the camp's camera to a position relative to its parent.
class ActionCampSectionCamera : public TutorialAction {
public:
    Vector3 targetPosition{0};
    void DoAction(int, const std::string&) override;
    FIELDS(ActionCampSectionCamera, TutorialAction, targetPosition)
};

/// Gives the player currency, which flies in drops from the referenced object to the purse.
class ActionGiveCurrency : public TutorialAction {
public:
    ::Currency Currency = ::Currency::Money;
    Needed<TutorialReference> referencePosition;
    int Amount = 0, DropAmount = 0;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionGiveCurrency, TutorialAction, Currency, referencePosition, Amount, DropAmount)
};

/// Gives the player what he lacks of that amount, so that he can pay for what the step asks of him.
class ActionGiveCurrencyIfNecessary : public TutorialAction {
public:
    ::Currency Currency = ::Currency::Money;
    float AmountNecessary = 0;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionGiveCurrencyIfNecessary, TutorialAction, Currency, AmountNecessary)
};

class ActionPulseObjects : public TutorialAction {
public:
    bool Array = true;  // pulses all objects of References, which have to be lists; else objects of Reference
    std::vector<Ref<TutorialReference>> References;
    Ref<TutorialReference> Reference;
    bool PulseAll = false;
    std::vector<int> ListToPulse;  // without PulseAll: their indices in Reference
    Vector3 Punch{0.15f, 0.15f, 0};
    int Duration = 1;  // seconds
    void DoAction(int, const std::string&) override;
    FIELDS(ActionPulseObjects, TutorialAction, Array, References, Reference, PulseAll, ListToPulse, Punch, Duration)
private:
    void Pulse(const TutorialReference&, int index) const;
};

/// Makes a challenge's card look unlocked, though the challenge is still locked.
class ActionSetVisualUnlockChallenge : public TutorialAction {
public:
    ChallengeType challenge = ChallengeType::BossRush;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionSetVisualUnlockChallenge, TutorialAction, challenge)
};
