#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"
#include "engine/data/Registry.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

REGISTER(VIPOpenOfferCondition);

bool VIPOpenOfferCondition::IsVip() const { return vIPSubscriptionManager->IsVip(); }

void VIPOpenOfferCondition::KeepNow(const char* key) { save->Set(key, InternetTimeHelper::TimeNowString()); }

void VIPOpenOfferCondition::RestUntil(const char* key, const KV_Time& cooldown) {
    save->Set(key, TimeHelper::TimeFormatted(InternetTimeHelper::TimeNow() + cooldown.GetTimeSpan()));
}

bool VIPOpenOfferCondition::IsResting(const char* key, const KV_Time& cooldown) const {
    return TimeHelper::GetEndOfWait(save->Get(key, ""), cooldown.GetTimeSpan()) > InternetTimeHelper::TimeNow();
}
