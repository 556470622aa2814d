#include "game/store/feedback/IAPSubscriptionListener.h"
#include "engine/data/Registry.h"
#include "game/store/StoreBoard.h"
#include "game/store/feedback/SubscriptionRevenueTracker.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(IAPSubscriptionListener);

void IAPSubscriptionListener::OnEnable() { TheStore().purchases->PurchaseComplete.Register(this, &IAPSubscriptionListener::ProcessPurchase); }
void IAPSubscriptionListener::OnDisable() { TheStore().purchases->PurchaseComplete.Unregister(this, &IAPSubscriptionListener::ProcessPurchase); }

void IAPSubscriptionListener::ProcessPurchase(const StoreProduct& product) {
    auto isTracked = [&](const Ref<IAPItemData>& item) { return item->ProductId == product.id; };
    if (std::ranges::any_of(subscriptionsToTrack, isTracked)) SubscriptionRevenueTracker::TrackRevenue(product);
}
