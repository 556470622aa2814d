// The connection to the platform's store: it registers the catalogue, knows the prices, starts purchases, and hands delivered
// ones to the IAPManager that owns it.
#pragma once
#include "engine/services/Store.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/store/purchases/IAPInitializationRunner.h"
#include <map>

class IAPItemData;
class IAPManager;

class IAPController {
public:
    enum class InitializationState { NotStarted, Initializing, Ready, Failed };

    explicit IAPController(IAPManager& manager) : iAPManager(manager) {}

    InitializationState State = InitializationState::NotStarted;
    KV_ObserverEvent<> OnInitialize;  // the store has told its prices

    bool IsInitialized() const { return State == InitializationState::Ready; }
    void Initialize();
    bool PrepareRetry();  // allows another Initialize() after a failure

    /// False if the store doesn't sell it, or hasn't answered yet.
    bool GetProduct(std::string_view id, StoreProduct& product) const;
    /// What a lower price saves compared to the usual one; nothing unless both prices are known.
    struct Saving {
        StoreProduct usual, cheaper;
        int percent = 0;
    };
    std::optional<Saving> GetSaving(std::string_view usualId, std::string_view cheaperId) const;
    std::string GetPriceText(std::string_view id) const;  // "$4.99"; empty until the store has told it
    bool IsOwned(std::string_view id) const;              // according to the platform's store
    bool IsSubscribed(std::string_view id) const;
    bool IsAsking(const std::string& id) const;           // an order was sent less than some seconds ago, and the store hasn't answered
    /// Starts a purchase. The store keeps the note with the order; onComplete is called when it delivers the product.
    void Buy(const std::string& id, std::vector<int> note, Handler<> onComplete);

    static ProductType GetProductType(const IAPItemData&);

private:
    StoreListener MakeListener();
    void OnInitialized();
    void OnInitializeFailed(const std::string& reason, const std::string& message);
    PurchaseResult ProcessPurchase(const StoreProduct&);
    void OnPurchaseFailed(const StoreProduct&, PurchaseFailureReason);

    IAPManager& iAPManager;
    int attempt = 0;  // counts starts: callbacks of earlier ones are ignored
    IAPInitializationRunner::Handle notification;
    std::map<std::string, Handler<>> eventsOnPurchaseComplete;
    std::map<std::string, double> askedAt;
};
