// Opens weapon supplies: for ingots, for a coupon or a video, or out of the stock that rewards have filled.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Interval.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/economy/types.h"
#include "game/hero/supplies/SupplyDropData.h"

class KV_Currency;
class KV_SaveGroup;
class SupplyDropConfiguration;

class SupplyManager : public Singleton<SupplyManager> {
public:
    Usual<SupplyDropConfiguration> weaponSupply;
    Needed<KV_Currency> coupons, premiumCurrency;
    Usual<SharedIntEvent> openManySupplies;  // open so many, one after the other
    Usual<SharedBool> openedSupply;  // the player has ever opened one
    Usual<SharedBool> supplyPopupIsOpen;
    Usual<KV_SaveGroup> suppliesSave;

    KV_ObserverEvent<> OnUseSupplyRewards, OnSupplyRewardsAmountChange, OnChangeFreeSupplies;
    KV_ObserverEvent<std::vector<WeaponSet>, std::string> OnOpenSupplyWithInfo;  // and how it was paid

    static int SupplyRewardsAmount() { return Instance()->supplyRewardsAmount; }  // in stock
    static int MaxRV();
    static int Useds() { return Instance()->freeSuppliesUsed; }  // free ones, of MaxRV in each period
    static TimeSpan TimeToFreeSupplies();  // until the next period; below zero: none has begun
    static int Rank();
    static int GetCost();
    static bool CanBuySupply();
    static bool CanUseRewardSupply();
    static int GetRankUnlockRarity(Rarity);

    static void ReceiveSupplyRewards(int amount);
    static void UseSupplyRewards();  // while there is one
    static bool BuySupply();
    static void ForceBuySupply() { Instance()->OpenSupply("reward"); }
    static void RewardedSupply();
    static void ActiveManySupplies(int amount) { Instance()->StartRoutine(Instance()->OpenMany(amount)); }

    FIELDS(SupplyManager, Component, weaponSupply, coupons, premiumCurrency, openManySupplies, openedSupply, supplyPopupIsOpen,
           suppliesSave)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    int GetOrder() const override { return -30; }

private:
    void OpenSupply(std::string method);
    void OpenRewardSupply();
    void Announce();
    Routine OpenMany(int amount);
    void SetStock(int amount);
    void RefillFreeSupplies();

    int freeSuppliesUsed = 0, supplyRewardsAmount = 0;
    DateTime nextFreeSupply;
    Interval refill = Interval::FromNowOn(1);
    bool isAnnounced = false, isOwnAnnounced = false;  // that one can be opened, or is his already
};
