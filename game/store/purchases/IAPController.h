// The way to the platform's store: it registers the catalogue, knows the prices, starts purchases, and hands what the store
// delivers to its IAPManager, which owns it.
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
    KV_ObserverEvent<> OnInitialize;  // prices are known

    bool IsInitialized() const { return State == InitializationState::Ready; }
    void Initialize();
    bool PrepareRetry();  // after a failure

    /// False if the store doesn't sell it, or hasn't answered yet.
    bool GetProduct(std::string_view id, StoreProduct& product) const;
    /// What a lower price saves, for those who know the usual one; only where both are known.
    struct Saving {
        StoreProduct usual, cheaper;
        int percent = 0;
    };
    std::optional<Saving> GetSaving(std::string_view usualId, std::string_view cheaperId) const;
    std::string GetPriceText(std::string_view id) const;  // "$4.99"; empty while it is not known
    bool IsOwned(std::string_view id) const;              // as the store says
    bool IsSubscribed(std::string_view id) const;
    bool IsAsking(const std::string& id) const;           // it was asked just now, and hasn't answered
    /// onComplete is called when the store delivers it, with the note.
    void Buy(const std::string& id, std::vector<int> note, Handler<> onComplete);

    static ProductType GetProductType(const IAPItemData&);

private:
    StoreListener MakeListener();
    void OnInitialized();
    void OnInitializeFailed(const std::string& reason, const std::string& message);
    PurchaseResult ProcessPurchase(const StoreProduct&);
    void OnPurchaseFailed(const StoreProduct&, PurchaseFailureReason);

    IAPManager& iAPManager;
    int attempt = 0;  // what an earlier start still has to say is no longer heard
    IAPInitializationRunner::Handle notification;
    std::map<std::string, Handler<>> eventsOnPurchaseComplete;
    std::map<std::string, double> askedAt;
};
