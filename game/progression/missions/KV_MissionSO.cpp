/*
 * Chooses a mission's text, guards its "Go" action by the optional lock, and measures the mission
 * that depends on the rest of its set.
 */
#include "game/progression/missions/KV_MissionSO.h"
#include "engine/data/Registry.h"
#include "game/progression/missions/KV_MissionGoLockedSO.h"
#include "game/progression/missions/KV_MissionRequirementSO.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"

REGISTER(KV_MissionSO);
REGISTER(KV_MissionCompleteAll);

std::string KV_MissionSO::GetMissionText() const {
    // A counter of 1 without a singular text falls back to the plural.
    auto& text = GetCounter() > 1 || singular.IsEmpty() ? plural : singular;
    return useRequirement ? text.Get(GetCounter()) : text.LocalizedString::Get();
}

bool KV_MissionSO::IsGoLocked() const { return lockedSO && lockedSO->IsLocked(); }

void KV_MissionSO::Go() const {
    if (IsGoLocked()) return lockedSO->ShowLockMessage();
    goAction.Invoke();
}

void KV_MissionSO::FindMistakes(Mistakes& mistakes) const {
    // The exact type is compared, so derived classes pass.
    if (MissionType == KV_MissionType::Custom && typeid(*this) == typeid(KV_MissionSO))
        mistakes.Add("MissionType", "it would never be done: only a class of its own, such as KV_MissionCompleteAll, measures a Custom one");
}

// One is taken off for this mission itself: a set of 7 records asks for 6 claims.
float KV_MissionCompleteAll::GetCounter() const { return float(missionsManager->MissionProgresses().size()) - 1; }
float KV_MissionCompleteAll::GetCustomProgress() const { return float(missionsManager->AmountClaimed(this)); }
