#include "game/store/subscriptions/offers/VIPConditionCooldown.h"
#include "engine/data/Registry.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"

REGISTER(VIPConditionCooldown);

static const char* lastKey = "VIPCooldown_LastTriggerTime";

void VIPConditionCooldown::Initialize() {
    if (CheckCondition()) DoAction();
}

/// The first wait begins with the first question. One that a wrong clock began counts from now at the latest.
bool VIPConditionCooldown::CheckCondition() {
    if (IsVip() || InternetTimeHelper::TimeNow() < due) return false;
    if (!TheStore().subscriptionSave->HasKey(lastKey)) KeepNow(lastKey);
    due = TimeHelper::KeepStartOfPeriod(*TheStore().subscriptionSave, lastKey, cooldown.GetTimeSpan()) + cooldown.GetTimeSpan();
    return InternetTimeHelper::TimeNow() >= due;
}

void VIPConditionCooldown::DoAction() {
    KeepNow(lastKey);
    OnTriggerCondition.Raise();
}
