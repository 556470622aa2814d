#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "engine/data/Registry.h"
#include "engine/services/Store.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(VIPSubscriptionManager);

static constexpr auto claimedKey = "LastDailyVIPReward", remindedKey = "LastAlertVIP", purchasedKey = "LastVIPPurchased", tierKey = "KnownTier",
                      seenKey = "KnownTierSeen";
static const TimeSpan longestOffline = TimeSpan::FromDays(3);

Ref<IAPItemData> VIPSubscriptionManager::GetProduct(VIPSubscriptionType tier) const {
    switch (tier) {
        case VIPSubscriptionType::Silver: return subSilver;
        case VIPSubscriptionType::Gold: return subGold;
        case VIPSubscriptionType::Diamond: return subDiamond;
        default: return nullptr;
    }
}

// ---- which one he has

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
        if (std::exchange(waitingIAPInitialize, true)) return;
        purchases.OnInitialize.Register(this, &VIPSubscriptionManager::Initialize);
        return HoldWithoutStore();
    }
    if (std::exchange(waitingIAPInitialize, false)) purchases.OnInitialize.Unregister(this, &VIPSubscriptionManager::Initialize);
    initialized ? InitializeAgain() : InitializeFirst();
}

void VIPSubscriptionManager::InitializeFirst() {
    SetCurrentSubscription();
    lastClaimTime = TimeHelper::GetTimeFromString(TheStore().subscriptionSave->Get(claimedKey, ""));
    if (!IsVip()) RemindOfSubscriptions();
    initialized = true;
    Log::Info("[VIP] VIP Manager initialized. Current subscription: {}", EnumName(currentSubscription));
    OnInitialize.Raise();
}

void VIPSubscriptionManager::InitializeAgain() {
    bool wasVip = IsVip();
    SetCurrentSubscription();
    lastClaimTime = TimeHelper::GetTimeFromString(TheStore().subscriptionSave->Get(claimedKey, ""));
    if (wasVip || !IsVip()) return;
    Log::Info("[VIP] Active subscription restored after initialization: {}", EnumName(currentSubscription));
    OnBecomeVIP.Raise();
}

/// Who is offline has what he pays for, too, as the store last said.
void VIPSubscriptionManager::HoldWithoutStore() {
    auto& save = *TheStore().subscriptionSave;
    bool isRecent = InternetTimeHelper::TimeNow() - TimeHelper::GetPastTime(save.Get(seenKey, "")) < longestOffline;
    if (isRecent) SetTier(save.Get(tierKey, VIPSubscriptionType::None));
}

/// The highest that runs.
void VIPSubscriptionManager::SetCurrentSubscription() {
    using enum VIPSubscriptionType;
    const std::pair<Ref<IAPItemData>, VIPSubscriptionType> products[] = {
        {subDiamond, Diamond}, {diamondIAPIos, Diamond}, {subGold, Gold}, {goldIAPIos, Gold}, {subSilver, Silver}, {silverIAPIos, Silver}};
    auto found = std::ranges::find_if(products, [&](auto& one) { return TheStore().purchases->IsSubscribedTo(one.first); });
    SetTier(found == std::end(products) ? None : found->second);
    TheStore().subscriptionSave->Set(tierKey, currentSubscription, false);
    TheStore().subscriptionSave->Set(seenKey, InternetTimeHelper::TimeNowString());
}

void VIPSubscriptionManager::SetTier(VIPSubscriptionType tier) {
    currentSubscription = tier;
    if (IsVip()) Log::Info("[VIP] Active subscription detected: {}", EnumName(currentSubscription));
    else Log::Info("[VIP] No active VIP subscription found.");
    auto brought = vipRewards;
    std::erase_if(brought, [this](auto& reward) { return reward->SubscriptionType() > currentSubscription; });
    TheStore().subscribed->SetValue(brought);
    RefreshDailyReward();
}

/// Once a day a red dot tells whoever has none.
void VIPSubscriptionManager::RemindOfSubscriptions() {
    if (InternetTimeHelper::TimeNow() - TimeHelper::GetPastTime(TheStore().subscriptionSave->Get(remindedKey, "")) < TimeSpan::FromDays(1)) return;
    KV_AlertManager::AddAlert("Main/ButtonVIP");
    TheStore().subscriptionSave->Set(remindedKey, InternetTimeHelper::TimeNowString());
}

/// Whatever he had today from a lower tier, the new one's resources wait from now on: they count as claimed when he has them.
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

// ---- what it pays each day

void VIPSubscriptionManager::RefreshDailyReward() { SetIfSet(dailyResourcesWait, IsDailyRewardAvailable(), true); }

void VIPSubscriptionManager::ClaimDailyReward() {
    lastClaimTime = InternetTimeHelper::TimeNow();
    TheStore().subscriptionSave->Set(claimedKey, TimeHelper::TimeFormatted(lastClaimTime));
    RefreshDailyReward();
}

bool VIPSubscriptionManager::IsDailyRewardAvailable() const {
    if (!IsVipRewardActive(VIPRewardType::DailyResources)) return false;
    return InternetTimeHelper::TimeNow() - TimeHelper::KeepStartOfPeriod(*TheStore().subscriptionSave, claimedKey, TimeSpan::FromDays(1)) >= TimeSpan::FromDays(1);
}

TimeSpan VIPSubscriptionManager::GetRemainingTimeForDailyReward() {
    lastClaimTime = TimeHelper::GetTimeFromString(TheStore().subscriptionSave->Get(claimedKey, ""));
    return TimeSpan::FromDays(1) - (InternetTimeHelper::TimeNow() - lastClaimTime);
}

void VIPSubscriptionManager::OnDisable() {
    OnBecomeVIP.Reset(), OnInitialize.Reset();
    isListening = waitingIAPInitialize = false;
}
