#include "game/store/feedback/SubscriptionRevenueTracker.h"
#include "engine/object/Statics.h"
#include "engine/services/Analytics.h"
#include "engine/services/Store.h"

/// Sends no receipt: nobody has validated it, and the service has no use for it.
void SubscriptionRevenueTracker::TrackRevenue(const StoreProduct& product) {
    Attribution::Attributes purchase;
    purchase["ProductId"] = product.id;
    purchase["Currency"] = product.currency;
    purchase["Price"] = fmt::format("{}", product.GetPrice());
    purchase["TransactionId"] = product.transactionId;
    purchase["IsReceiptValidated"] = "false";
    Statics<Attribution>().SendRevenue("subscription", product.currency, product.GetPrice(), purchase);
}
