/*
 * Keeps one repeating pause under its own key in the subscription save, and offers at
 * initialization only if that pause is over.
 */
#include "game/store/subscriptions/offers/VIPConditionCooldown.h"
#include "engine/data/Registry.h"
#include "game/core/time/Period.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"

REGISTER(VIPConditionCooldown);

void VIPConditionCooldown::Initialize() {
    if (CheckCondition()) DoAction();
}

Period VIPConditionCooldown::GetRest() const { return {*TheStore().subscriptionSave, "VIPCooldown_LastTriggerTime", cooldown.GetTimeSpan()}; }

/// The first pause begins when this is first called.
bool VIPConditionCooldown::CheckCondition() {
    if (IsVip()) return false;
    if (!GetRest().HasBegun()) GetRest().Begin();
    return GetRest().IsOver();
}

void VIPConditionCooldown::DoAction() {
    // The pause restarts before the event is raised, so a listener that checks again already finds
    // it running.
    GetRest().Begin();
    OnTriggerCondition.Raise();
}
