// Hears of purchases, and has those of some subscriptions reported as revenue. It listens to the IAPManager and not to the store,
// which would take its answer for the player having got what he paid for.
#pragma once
#include "engine/object/Component.h"

class IAPItemData;
struct StoreProduct;

class IAPSubscriptionListener : public Component {
public:
    std::vector<Ref<IAPItemData>> subscriptionsToTrack;
    FIELDS(IAPSubscriptionListener, Component, subscriptionsToTrack)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ProcessPurchase(const StoreProduct&);
};
