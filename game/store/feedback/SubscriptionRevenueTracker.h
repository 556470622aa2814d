// Reports the revenue of subscriptions to the attribution service, which knows where players came from.
#pragma once

struct StoreProduct;

struct SubscriptionRevenueTracker {
    static void TrackRevenue(const StoreProduct&);
};
