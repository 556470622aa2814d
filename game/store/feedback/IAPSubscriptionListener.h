// Reports purchases of some subscriptions as revenue. It listens to the IAPManager and not to the platform's store, which would
// take a listener's answer for the confirmation that the goods have arrived.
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
