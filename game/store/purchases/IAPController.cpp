#include "game/store/purchases/IAPController.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

ProductType IAPController::GetProductType(const IAPItemData& item) {
    if (item.Subscription) return ProductType::Subscription;
    return item.NonConsumable ? ProductType::NonConsumable : ProductType::Consumable;
}

// ---- the start

void IAPController::Initialize() {
    if (!IAPInitializationRunner::CanRun() || State != InitializationState::NotStarted) return;
    State = InitializationState::Initializing;
    ++attempt;
    std::vector<ProductRequest> catalogue;
    for (auto& item : iAPManager.StoreItems) {
        if (!item->IsCurrentPlatform()) continue;
        catalogue.push_back({item->ProductId, GetProductType(*item)});
        if (item->HasProductDiscount) catalogue.push_back({item->ProductDiscountId, GetProductType(*item)});
    }
    Statics<PurchaseStore>().Start(std::move(catalogue), MakeListener());
}

bool IAPController::PrepareRetry() {
    if (State != InitializationState::Failed) return false;
    State = InitializationState::NotStarted;
    ++attempt;
    return true;
}

/// The store's callbacks, which do nothing after another start: a purchase then stays pending, and the store delivers it again.
StoreListener IAPController::MakeListener() {
    auto isCurrent = [this, mine = attempt] { return mine == attempt; };
    return {
        .onInitialized = [=, this] { if (isCurrent()) OnInitialized(); },
        .onInitializeFailed = [=, this](const std::string& reason, const std::string& message) { if (isCurrent()) OnInitializeFailed(reason, message); },
        .onPurchase = [=, this](const StoreProduct& product) { return isCurrent() ? ProcessPurchase(product) : PurchaseResult::Pending; },
        .onPurchaseFailed = [=, this](const StoreProduct& product, PurchaseFailureReason reason) { if (isCurrent()) OnPurchaseFailed(product, reason); },
        .isOfUse = [this](const std::string& id) { auto item = iAPManager.GetItem(id); return !item || item->CanBuy(); }};
}

/// Finds the subscription at once, not only with OnInitialize: purchases that were paid before the game was killed arrive right
/// after this, and a subscription adds to them.
void IAPController::OnInitialized() {
    if (State != InitializationState::Initializing) return;
    State = InitializationState::Ready;
    TheStore().subscriptions->SetCurrentSubscription();
    Log::Info("[IAP] Initialized successfully.");
    notification = IAPInitializationRunner::WhenStable([this] { OnInitialize.Raise(); });
}

void IAPController::OnInitializeFailed(const std::string& reason, const std::string& message) {
    if (State != InitializationState::Initializing) return;
    State = InitializationState::Failed;
    notification = nullptr;
    Log::Error("[IAP] Initialization failed: {}. {}", reason, message);
    iAPManager.OnInitializeFailed();
}

// ---- what the store knows

bool IAPController::GetProduct(std::string_view id, StoreProduct& product) const {
    const StoreProduct* found = IsInitialized() ? Statics<PurchaseStore>().FindProduct(id) : nullptr;
    if (found) product = *found;
    return found;
}

std::optional<IAPController::Saving> IAPController::GetSaving(std::string_view usualId, std::string_view cheaperId) const {
    Saving saving;
    if (!GetProduct(usualId, saving.usual) || !GetProduct(cheaperId, saving.cheaper) || saving.usual.priceMicros <= 0) return {};
    saving.percent = int(100 - double(saving.cheaper.priceMicros) * 100 / double(saving.usual.priceMicros));
    return saving;
}

std::string IAPController::GetPriceText(std::string_view id) const {
    StoreProduct product;
    return GetProduct(id, product) ? product.priceText : "";
}

bool IAPController::IsOwned(std::string_view id) const {
    StoreProduct product;
    return GetProduct(id, product) && product.HasReceipt();
}

bool IAPController::IsSubscribed(std::string_view id) const {
    return IsOwned(id) && Statics<PurchaseStore>().GetSubscription(std::string(id)) == SubscriptionState::Subscribed;
}

// ---- purchases

static constexpr double secondsToAnswer = 5;  // after these, the player may order again

bool IAPController::IsAsking(const std::string& id) const {
    auto asked = askedAt.find(id);
    return asked != askedAt.end() && Time::Unscaled() - asked->second < secondsToAnswer;
}

void IAPController::Buy(const std::string& id, std::vector<int> note, Handler<> onComplete) {
    if (!IsInitialized()) return;
    eventsOnPurchaseComplete.emplace(id, std::move(onComplete));  // emplace keeps the first callback
    askedAt[id] = Time::Unscaled();
    Statics<PurchaseStore>().Buy(id, std::move(note));
}

PurchaseResult IAPController::ProcessPurchase(const StoreProduct& product) {
    askedAt.erase(product.id);
    auto buyer = eventsOnPurchaseComplete.extract(product.id);
    return iAPManager.OnPurchaseComplete(product, buyer ? std::move(buyer.mapped()) : Handler<>());
}

void IAPController::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) {
    askedAt.erase(product.id);
    eventsOnPurchaseComplete.erase(product.id);
    iAPManager.OnPurchaseFailed(product, reason);
}
