// Which subscription the player has, and what it pays each day: TheStore().subscriptions. What else it brings him everybody
// learns from game/store/VIPReward.h.
// The store is asked anew at each level's start: when a subscription has ended, so has what it brings.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/store/types.h"

class IAPItemData;
class Mark;
class VIPReward;
struct StoreProduct;

class VIPSubscriptionManager : public ConfigAsset {
public:
    std::vector<Ref<VIPReward>> vipRewards;
    Usual<IAPItemData> subSilver, subGold, subDiamond;
    Ref<IAPItemData> silverIAPIos, goldIAPIos, diamondIAPIos;
    Usual<SharedBool> dailyResourcesWait;  // today's resources wait
    Usual<SharedVoidEvent> silverBought, goldBought, diamondBought;

    KV_ObserverEvent<> OnBecomeVIP;   // another tier was bought, or one was found where there was none
    KV_ObserverEvent<> OnInitialize;

    void Initialize();
    void SetCurrentSubscription();  // as the store knows it now
    bool Initialized() const { return initialized; }
    VIPSubscriptionType CurrentSubscription() const { return currentSubscription; }
    bool IsVip() const { return currentSubscription != VIPSubscriptionType::None; }

    Ref<IAPItemData> GetProduct(VIPSubscriptionType) const;  // none for None
    void ClaimDailyReward();
    bool IsDailyRewardAvailable() const;
    TimeSpan GetRemainingTimeForDailyReward() const;  // below zero once it is due
    std::string LastVIPPurchased() const;

    FIELDS(VIPSubscriptionManager, ConfigAsset, vipRewards, subSilver, subGold, subDiamond, silverIAPIos, goldIAPIos, diamondIAPIos,
           dailyResourcesWait, silverBought, goldBought, diamondBought)
    OPERATIONS(VIPSubscriptionManager, Initialize, ClaimDailyReward)

protected:
    void OnDisable() override;

private:
    void Listen();
    void InitializeFirst();
    void InitializeAgain();
    void RefreshDailyReward();
    void CallPlayer(const Mark&);
    void OnPurchaseVip();
    void OnPurchaseComplete(const StoreProduct&);

    VIPSubscriptionType currentSubscription = VIPSubscriptionType::None;
    bool initialized = false, waitingIAPInitialize = false, isListening = false;
};
