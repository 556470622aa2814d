// Conditions that designers can put before something is sold, shown or paid.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/allies/types.h"
#include "game/core/events/SharedCondition.h"
#include "game/progression/missions/MissionRequirements.h"

/// Whether the bench has room for "amount" recruits.
class CanBuyAllies : public SharedCondition {
public:
    int amount = 1;
    bool Call() const override;
    FIELDS(CanBuyAllies, SharedCondition, amount)
};

/// Whether the player has ever had every ally of this rarity.
class IsAllAlliesRarityUnlocked : public SharedCondition {
public:
    AllyRarity allyRarity = AllyRarity::Common;
    bool Call() const override;
    FIELDS(IsAllAlliesRarityUnlocked, SharedCondition, allyRarity)
};

class OW_Condition_ObjectActivationStatus : public SharedCondition {
public:
    Needed<SharedSceneObject> objectToCheck;
    bool checker = true;
    bool Call() const override;
    FIELDS(OW_Condition_ObjectActivationStatus, SharedCondition, objectToCheck, checker)
};

class OW_Condition_VariableNotNull : public SharedCondition {
public:
    Needed<SharedSceneObject> variableToCheck;
    bool Call() const override { return bool(variableToCheck->GetValue()); }
    FIELDS(OW_Condition_VariableNotNull, SharedCondition, variableToCheck)
};

/// Requires challenges that were won at a certain difficulty.
class KV_RequirementCompleteChallenge : public KV_RequirementChallenge {
public:
    bool anyDifficulty = true;
    int difficulty = 1;
    FIELDS(KV_RequirementCompleteChallenge, KV_RequirementChallenge, anyDifficulty, difficulty)
protected:
    bool Counts(int won) const override { return anyDifficulty || won == difficulty; }
};
