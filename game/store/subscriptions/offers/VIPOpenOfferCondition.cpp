#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"
#include "engine/data/Registry.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

REGISTER(VIPOpenOfferCondition);

bool VIPOpenOfferCondition::IsVip() const { return TheStore().subscriptions->IsVip(); }

void VIPOpenOfferCondition::RestUntil(const char* key, const KV_Time& cooldown) {
    TheStore().subscriptionSave->Set(key, TimeHelper::TimeFormatted(InternetTimeHelper::TimeNow() + cooldown.GetTimeSpan()));
}

bool VIPOpenOfferCondition::IsResting(const char* key, const KV_Time& cooldown) const {
    return TimeHelper::GetEndOfWait(TheStore().subscriptionSave->Get(key, ""), cooldown.GetTimeSpan()) > InternetTimeHelper::TimeNow();
}
