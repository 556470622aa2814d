/*
 * Gives the conditions their shared look at the subscription and at saved pauses.
 */
#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"
#include "engine/data/Registry.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

REGISTER(VIPOpenOfferCondition);

bool VIPOpenOfferCondition::IsVip() const { return TheStore().subscriptions->IsVip(); }

// The save holds the pause's end. Begin and test a pause with the same key.
Period VIPOpenOfferCondition::GetRest(const char* key, const KV_Time& cooldown) {
    return {*TheStore().subscriptionSave, key, cooldown.GetTimeSpan(), Period::Saved::End};
}
