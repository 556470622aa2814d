// Purchases and subscriptions. The stand-in takes no money: it asks, remembers what is owned and what is still pending,
// and delivers a pending purchase again at the next start. Prices are content/services/store.json.
#pragma once
#include "engine/services/Service.h"
#include "engine/time/DateTime.h"

enum class ProductType { Consumable, NonConsumable, Subscription };
NAMES(ProductType, Consumable, NonConsumable, Subscription)
enum class PurchaseResult { Complete, Pending };
enum class PurchaseFailureReason { Unavailable, ExistingPurchasePending, ProductUnavailable, UserCancelled, PaymentDeclined, Unknown };
NAMES(PurchaseFailureReason, Unavailable, ExistingPurchasePending, ProductUnavailable, UserCancelled, PaymentDeclined, Unknown)
enum class SubscriptionState { Unsupported, NotSubscribed, Subscribed };

struct ProductPayout {
    std::string type, subtype, data;
    double quantity = 0;
    FIELDS(ProductPayout, NoBase, type, subtype, data, quantity)
};

struct StoreProduct {
    std::string id;
    ProductType type = ProductType::Consumable;
    std::string title, priceText, currency = "USD";  // "$4.99"
    std::int64_t priceMicros = 0;                    // 4,990,000
    float subscriptionDays = 7;                      // how long it runs, if it is a subscription
    std::vector<ProductPayout> payouts;
    std::string receipt, transactionId;              // empty while it is not owned
    std::vector<int> note;                           // what the game passed to Buy()
    bool HasReceipt() const { return !receipt.empty(); }
    double GetPrice() const { return double(priceMicros) / 1e6; }
};

struct ProductRequest {
    std::string id;
    ProductType type = ProductType::Consumable;
};

/// The handlers that are passed to PurchaseStore::Start(). They are called in a later frame.
struct StoreListener {
    std::function<void()> onInitialized;
    std::function<void(std::string reason, std::string message)> onInitializeFailed;
    /// If it returns Pending, the store keeps the purchase, and delivers it again at each start until Confirm() is called.
    std::function<PurchaseResult(const StoreProduct&)> onPurchase;
    std::function<void(const StoreProduct&, PurchaseFailureReason)> onPurchaseFailed;
    std::function<bool(const std::string& id)> isOfUse;  // asked before the player pays: an earlier purchase may have made it useless
};

class StorePrice : public ConfigAsset {  // its name is the product's id
public:
    double price = 0;
    std::string title, currency = "USD";
    bool isMissing = false;  // the store does not know the product
    float subscriptionDays = 7;
    std::vector<ProductPayout> payouts;
    FIELDS(StorePrice, ConfigAsset, price, title, currency, isMissing, subscriptionDays, payouts)
};

class PurchaseStore {
public:
    PurchaseStore() { Services::Read("store", kept); }

    Task<> Start(std::vector<ProductRequest> catalogue, StoreListener listener);
    const StoreProduct* FindProduct(std::string_view id) const;
    /// `note` comes back with the product. If the same is ordered again before the store has answered, the player is only asked once.
    Task<> Buy(std::string id, std::vector<int> note = {});
    void Confirm(const std::string& id);  // call it when a pending purchase has been granted
    SubscriptionState GetSubscription(const std::string& id) const;
    TimeSpan GetTimeLeft(const std::string& subscription) const;  // 0 if it isn't running

private:
    struct Purchase {
        std::string id, transactionId;
        std::int64_t endTicks = 0;  // of a subscription
        bool isPending = false;
        std::vector<int> note;
        FIELDS(Purchase, NoBase, id, transactionId, endTicks, isPending, note)
    };
    struct Kept {
        std::vector<Purchase> purchases;
        int count = 0;
        FIELDS(Kept, NoBase, purchases, count)
    };
    StoreProduct* Find(std::string_view id);
    Purchase* FindPurchase(std::string_view id);
    std::optional<PurchaseFailureReason> WhyNot(const std::string& id);
    bool KeepPurchase(const std::string& id, std::vector<int> note);
    void ShowReceipts();
    void Deliver(const std::string& id);

    StoreListener listener;
    std::vector<StoreProduct> products;
    Kept kept;
    std::map<std::pair<std::string, std::vector<int>>, int> questions;  // how often the player was asked to pay for an id and note
};
