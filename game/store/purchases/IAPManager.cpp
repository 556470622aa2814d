#include "game/store/purchases/IAPManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Prompts.h"
#include "engine/system/Guarded.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/state/Account.h"
#include "game/save/KV_SaveService.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/products/OrderNote.h"
#include "game/ui/toasts/UIWarnings.h"
#include <set>

REGISTER(IAPManager);

static constexpr const char *consumablesKey = "AmountConsumablesPurchases", *transactionsKey = "RecentTransactions";
static constexpr std::size_t mostTransactions = 200;  // the newest ones, which the store might deliver again

// ---- the catalogue

void IAPManager::FindMistakes(Mistakes& mistakes) const {
    for (auto* one : Statics<Content>().All<IAPItemData>())
        if (one->IsCurrentPlatform() && !GetItem(one->ProductId))
            mistakes.Add("StoreItems", fmt::format("leaves out \"@{}\": who pays for it would get nothing", one->name));
    std::set<std::string> ids;
    auto add = [&](const std::string& id) {
        if (!ids.insert(id).second) mistakes.Add("StoreItems", fmt::format("sells \"{}\" twice", id));
    };
    for (auto& item : StoreItems) {
        if (!item || !item->IsCurrentPlatform()) continue;
        add(item->ProductId);
        if (item->HasProductDiscount) add(item->ProductDiscountId);
    }
}

Ref<IAPItemData> IAPManager::GetItem(std::string_view productId) const {
    for (auto& item : StoreItems) if (item->IsCurrentPlatform() && item->IsSoldAs(productId)) return item;
    return nullptr;
}

bool IAPManager::IsPurchased(std::string_view productId) const { return TheStore().storeSave->Get(productId, false); }

bool IAPManager::IsPurchased(const IAPItemData& item) const {
    return IsPurchased(item.ProductId) || (item.HasProductDiscount && IsPurchased(item.ProductDiscountId));
}

bool IAPManager::IsNonConsumable(std::string_view productId) const {
    auto found = std::ranges::find_if(StoreItems, [&](auto& item) { return item->IsSoldAs(productId); });
    return found != StoreItems.end() && (*found)->NonConsumable;
}

bool IAPManager::IsSubscribedTo(const Ref<IAPItemData>& item) const { return item && controller && controller->IsSubscribed(item->ProductId); }

int IAPManager::amountConsumablesPurchases() const { return TheStore().storeSave->Get(consumablesKey, 0); }

int IAPManager::TotalPurchasedIAPs() const {
    auto isOwned = [&](const Ref<IAPItemData>& item) {
        if (!item->IsCurrentPlatform()) return false;
        return item->NonConsumable ? IsPurchased(item->ProductId) : item->Subscription && IsSubscribedTo(item);
    };
    return amountConsumablesPurchases() + int(std::ranges::count_if(StoreItems, isOwned));
}

// ---- the start

void IAPManager::OnEnable() {
    runtimeEnabled = true;
    if (initializationRequested) ScheduleInitialization();
}

void IAPManager::OnDisable() {
    runtimeEnabled = initializationPublished = false;
    initializationWork = nullptr;
    OnInitialize.Reset();
    PurchaseComplete.Reset();
    pendingPurchaseAnalytics.clear();
}

IAPController& IAPManager::IAPController() {
    if (!controller) {
        controller = std::make_unique<::IAPController>(*this);
        controller->OnInitialize.Register(this, &IAPManager::OnIAPControllerInitialize);
    }
    return *controller;
}

void IAPManager::Initialize() {
    if (!IAPInitializationRunner::CanRun()) return;
    if (!std::exchange(entitlementsChecked, true)) {
        CheckNoADS();
        CheckSavedNonConsumableEntitlements();
    }
    if (!std::exchange(initializationRequested, true)) ScheduleInitialization();
}

void IAPManager::ScheduleInitialization() {
    if (!runtimeEnabled || initializationWork || initializationPublished) return;
    initializationWork = IAPInitializationRunner::WhenStable([this] {
        initializationWork = nullptr;
        if (IAPController().IsInitialized()) OnIAPControllerInitialize();
        else IAPController().Initialize();
    });
}

void IAPManager::RetryInitialization() {
    if (!IAPInitializationRunner::CanRun() || !IAPController().PrepareRetry()) return;
    initializationRequested = false;
    Initialize();
}

/// Retries by itself: some places show prices but never ask for another start.
void IAPManager::OnInitializeFailed() {
    constexpr float secondsToRetry = 15;
    After(this, secondsToRetry, Clock::Real, [this] { RetryInitialization(); });
}

void IAPManager::OnIAPControllerInitialize() {
    if (!runtimeEnabled || std::exchange(initializationPublished, true)) return;
    CheckOldNoAds();
    CheckNonConsumableReceipts();
    CheckSavedNonConsumableEntitlements();
    CheckNoADS();
    OnInitialize.Raise();
}

// ---- buying

static constexpr float secondsToWonder = 1.2f;  // without an answer by then, the player is told that the order is on its way

static void Warn(const LocalizedString& text) {
    if (!text.IsEmpty()) UIWarnings::ShowWarn(text.Get());
}

void IAPManager::Refuse(const IAPItemData& item) const { Warn(item.WarnNoBuy.IsEmpty() ? owned : item.WarnNoBuy); }

void IAPManager::Buy(const std::string& productId, Handler<> onComplete) {
    Initialize();
    if (!IsInitialized()) {
        RetryInitialization();
        return Warn(notReachable);
    }
    if (controller->IsAsking(productId)) return Warn(onItsWay);  // a second tap doesn't order again
    auto item = GetItem(productId);
    if (item && !item->CanBuy()) return Refuse(*item);
    auto tracker = AssetsBox::i()->offerTracker;
    if (item && tracker) {
        InfoIAP offer = tracker->GetPurchaseContext(item->GetPackName());
        pendingPurchaseAnalytics[productId] = offer;
        tracker->SendIAPClick(offer);
    }
    controller->Buy(productId, item ? OrderNote::Of(item->Items) : OrderNote::Numbers(), std::move(onComplete));
    After(this, secondsToWonder, Clock::Real, [this, productId] { if (controller->IsAsking(productId) && !ServicePrompts::GetShown()) Warn(onItsWay); });
}

void IAPManager::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) {
    pendingPurchaseAnalytics.erase(product.id);
    TheStore().restoredPurchase->SetValue(false);
    Log::Error("Failed on purchase item ({}): {}", product.id, EnumName(reason));
    if (reason == PurchaseFailureReason::UserCancelled) return;
    if (auto item = GetItem(product.id); item && !item->CanBuy()) return Refuse(*item);
    Warn(reason == PurchaseFailureReason::ExistingPurchasePending ? onItsWay : notBought);
}

/// Grants a purchase, unless its transaction is known: then the store merely delivers it again. What listeners change, such as an
/// offer that ends, is written to disk together with the goods.
PurchaseResult IAPManager::OnPurchaseComplete(const StoreProduct& product, const Handler<>& buyer) {
    auto item = GetItem(product.id);
    if (!item) {
        Log::Error("[IAP] nobody here sells {}: the store keeps the purchase", product.id);
        return PurchaseResult::Pending;
    }
    if (!IsKnownTransaction(product.transactionId)) {
        if (buyer && buyer.IsAlive()) Guarded("the buyer's callback", [&] { buyer(); });
        Grant(product, *item);
        Guarded("the report of a purchase", [&] { TellPurchase(product); });
        PurchaseComplete.Raise(product);
        SaveDataSoon();
    }
    return KeepEverything() ? PurchaseResult::Complete : PurchaseResult::Pending;
}

void IAPManager::Grant(const StoreProduct& product, IAPItemData& item) {
    KeepTransaction(product.transactionId);
    if (item.NonConsumable) TheStore().storeSave->Set(product.id, true);
    else if (!item.Subscription) TheStore().storeSave->Set(consumablesKey, amountConsumablesPurchases() + 1);
    OrderNote::Bring(item.Items, product.note);
    BeginDay(item);
    item.ReceiveItems();  // last, so that listeners already find the product bought
}

bool IAPManager::IsKnownTransaction(const std::string& id) const {
    auto known = TheStore().storeSave->Get<std::vector<std::string>>(transactionsKey);
    return !id.empty() && Contains(known, id);
}

void IAPManager::KeepTransaction(const std::string& id) {
    if (id.empty()) return;
    auto known = TheStore().storeSave->Get<std::vector<std::string>>(transactionsKey);
    known.push_back(id);
    if (known.size() > mostTransactions) known.erase(known.begin());
    TheStore().storeSave->Set(transactionsKey, known);
}

/// False if writing to disk fails: then the store delivers the purchase again, at the latest at the next start.
bool IAPManager::KeepEverything() {
    try {
        KV_SaveService::CheckpointLocal({TheStore().storeSave});
        return true;
    } catch (const std::exception& error) {
        Log::Error("[IAP] a purchase could not be kept: {}", error.what());
        return false;
    }
}

void IAPManager::TellPurchase(const StoreProduct& product) {
    auto context = pendingPurchaseAnalytics.extract(product.id);
    auto tracker = AssetsBox::i()->offerTracker;
    if (context && tracker) tracker->SendIAPPurchase(context.mapped(), product.GetPrice(), product.currency);
}

// ---- into the cloud

Task<> IAPManager::SaveDataSoon() {
    co_await RealSeconds{1};
    if (IAPInitializationRunner::CanRun()) co_await SaveData();
}

/// Uploads the save, but only if the game's start compared it with the cloud's copy, which may be further ahead. Otherwise the
/// battle's next upload includes the purchase.
Task<> IAPManager::SaveData() {
    if (!cloudSave || !cloudSave->isCompared || cloudSave->isUndecided || !IsLoggedIn()) co_return;
    try {
        co_await cloudSave->SaveData();
        Log::Info("User data saved after IAP");
    } catch (const std::exception& error) {
        Log::Error("[IAP] Could not synchronize purchase save: {}", error.what());
    }
}
