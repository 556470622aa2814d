// Tells the service that knows where players came from what subscriptions earned.
#pragma once

struct StoreProduct;

struct SubscriptionRevenueTracker {
    static void TrackRevenue(const StoreProduct&);
};
