#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "engine/data/Registry.h"
#include "engine/services/Store.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "game/core/time/Period.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(VIPSubscriptionManager);

static constexpr auto claimedKey = "LastDailyVIPReward", purchasedKey = "LastVIPPurchased";

static Period GetDailyReward() { return {*TheStore().subscriptionSave, claimedKey, Day::PaidFor}; }

Ref<IAPItemData> VIPSubscriptionManager::GetProduct(VIPSubscriptionType tier) const {
    switch (tier) {
        case VIPSubscriptionType::Silver: return subSilver;
        case VIPSubscriptionType::Gold: return subGold;
        case VIPSubscriptionType::Diamond: return subDiamond;
        default: return nullptr;
    }
}

// ---- the current subscription

void VIPSubscriptionManager::Listen() {
    if (std::exchange(isListening, true)) return;
    TheRun().onLevelStart->Register(this, &VIPSubscriptionManager::Initialize);
    TheStore().purchases->PurchaseComplete.Register(this, &VIPSubscriptionManager::OnPurchaseComplete);
    for (auto& purchase : {silverBought, goldBought, diamondBought})
        if (purchase) purchase->Register(this, &VIPSubscriptionManager::OnPurchaseVip);
}

void VIPSubscriptionManager::Initialize() {
    auto& purchases = *TheStore().purchases;
    Listen();
    purchases.Initialize();
    if (!purchases.IsInitialized()) {
        if (!std::exchange(waitingIAPInitialize, true)) purchases.OnInitialize.Register(this, &VIPSubscriptionManager::Initialize);
        return;
    }
    if (std::exchange(waitingIAPInitialize, false)) purchases.OnInitialize.Unregister(this, &VIPSubscriptionManager::Initialize);
    initialized ? InitializeAgain() : InitializeFirst();
}

void VIPSubscriptionManager::InitializeFirst() {
    SetCurrentSubscription();
    KV_AlertManager::OnAsk().Register(this, &VIPSubscriptionManager::CallPlayer);
    initialized = true;
    Log::Info("[VIP] VIP Manager initialized. Current subscription: {}", EnumName(currentSubscription));
    OnInitialize.Raise();
}

void VIPSubscriptionManager::InitializeAgain() {
    bool wasVip = IsVip();
    SetCurrentSubscription();
    if (wasVip || !IsVip()) return;
    Log::Info("[VIP] Active subscription restored after initialization: {}", EnumName(currentSubscription));
    OnBecomeVIP.Raise();
}

/// The highest tier that runs, and its benefits.
void VIPSubscriptionManager::SetCurrentSubscription() {
    using enum VIPSubscriptionType;
    const std::pair<Ref<IAPItemData>, VIPSubscriptionType> products[] = {
        {subDiamond, Diamond}, {diamondIAPIos, Diamond}, {subGold, Gold}, {goldIAPIos, Gold}, {subSilver, Silver}, {silverIAPIos, Silver}};
    auto found = std::ranges::find_if(products, [&](auto& one) { return TheStore().purchases->IsSubscribedTo(one.first); });
    currentSubscription = found == std::end(products) ? None : found->second;
    if (IsVip()) Log::Info("[VIP] Active subscription detected: {}", EnumName(currentSubscription));
    else Log::Info("[VIP] No active VIP subscription found.");
    auto brought = vipRewards;
    std::erase_if(brought, [this](auto& reward) { return reward->SubscriptionType() > currentSubscription; });
    TheStore().subscribed->SetValue(brought);
    RefreshDailyReward();
}

/// Lights a red dot once a day for players without a subscription.
void VIPSubscriptionManager::CallPlayer(const Mark& mark) {
    Period day(*TheStore().subscriptionSave, "LastAlertVIP", Day::Own);
    if (!IsVip() && day.IsOver()) day.Begin();
    mark("Main/ButtonVIP", !IsVip(), day.GetStart().ticks);
}

/// Lets the player claim today's resources of the new tier, even if those of a lower one were already claimed.
void VIPSubscriptionManager::OnPurchaseVip() {
    TheStore().subscriptionSave->Set(claimedKey, "");
    SetCurrentSubscription();
    if (IsDailyRewardAvailable()) Log::Info("[VIP] Daily reward eligibility activated after purchase.");
    Log::Info("[VIP] Subscription changed via purchase. New subscription: {}", EnumName(currentSubscription));
    OnBecomeVIP.Raise();
}

void VIPSubscriptionManager::OnPurchaseComplete(const StoreProduct& product) {
    for (auto& item : {subSilver, subGold, subDiamond}) if (item->ProductId == product.id) TheStore().subscriptionSave->Set(purchasedKey, product.id);
}

std::string VIPSubscriptionManager::LastVIPPurchased() const { return TheStore().subscriptionSave->Get(purchasedKey, ""); }

// ---- daily resources

void VIPSubscriptionManager::RefreshDailyReward() { SetIfSet(dailyResourcesWait, IsDailyRewardAvailable(), true); }

void VIPSubscriptionManager::ClaimDailyReward() {
    GetDailyReward().Begin();
    RefreshDailyReward();
}

bool VIPSubscriptionManager::IsDailyRewardAvailable() const { return IsVipRewardActive(VIPRewardType::DailyResources) && GetDailyReward().IsOver(); }
TimeSpan VIPSubscriptionManager::GetRemainingTimeForDailyReward() const { return GetDailyReward().GetLeft(); }

void VIPSubscriptionManager::OnDisable() {
    OnBecomeVIP.Reset();
    OnInitialize.Reset();
    isListening = waitingIAPInitialize = false;
}
