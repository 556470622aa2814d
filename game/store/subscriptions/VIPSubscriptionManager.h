// The player's subscription, TheStore().subscriptions, and what it pays each day. Features ask for its other benefits with
// IsVipRewardActive() in game/store/VIPReward.h.
// Each level's start asks the store again: when the subscription has ended, so have its benefits.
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
    Usual<SharedBool> dailyResourcesWait;  // today's resources can be claimed
    Usual<SharedVoidEvent> silverBought, goldBought, diamondBought;

    KV_ObserverEvent<> OnBecomeVIP;   // another tier was bought, or a subscription was found where there was none
    KV_ObserverEvent<> OnInitialize;

    void Initialize();
    void SetCurrentSubscription();  // asks the store which one runs now
    bool Initialized() const { return initialized; }
    VIPSubscriptionType CurrentSubscription() const { return currentSubscription; }
    bool IsVip() const { return currentSubscription != VIPSubscriptionType::None; }

    Ref<IAPItemData> GetProduct(VIPSubscriptionType) const;  // nullptr for None
    void ClaimDailyReward();
    bool IsDailyRewardAvailable() const;
    TimeSpan GetRemainingTimeForDailyReward() const;  // negative once it is due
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
