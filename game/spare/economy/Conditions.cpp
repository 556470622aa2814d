/*
 * Answers yes-or-no questions about the roster and about shared scene objects, each from the
 * current state at the time of the call.
 */
#include "game/spare/economy/Conditions.h"
#include "engine/object/Contains.h"
#include "engine/object/SceneObject.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"

REGISTER(CanBuyAllies);
REGISTER(IsAllAlliesRarityUnlocked);
REGISTER(OW_Condition_ObjectActivationStatus);
REGISTER(OW_Condition_VariableNotNull);
REGISTER(KV_RequirementCompleteChallenge);

bool CanBuyAllies::Call() const { return TheAllies().roster->CanRecruit(amount); }

bool IsAllAlliesRarityUnlocked::Call() const {
    std::vector<int> known = TheAllies().roster->collection->AlliesUnlocked();
    // A rarity without any allies counts as unlocked, since there is none to miss.
    return std::ranges::all_of(TheAllies().roster->GetIndexsAlliesByRarity(allyRarity), [&](int kind) { return Contains(known, kind); });
}

bool OW_Condition_ObjectActivationStatus::Call() const {
    auto object = objectToCheck->GetValue();
    // A missing object gives false even if "checker" is false, so it doesn't pass for an inactive
    // one.
    return object && object->IsActiveSelf() == checker;
}
