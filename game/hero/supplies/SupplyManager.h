// Where all of the game meets weapon supplies: it passes on to the SupplyDropConfiguration, which has the stock and opens them, lets
// its time pass, and opens several one after the other.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Interval.h"
#include "game/core/pools/Singleton.h"
#include "game/economy/types.h"

class SupplyDropConfiguration;

class SupplyManager : public Singleton<SupplyManager> {
public:
    Usual<SupplyDropConfiguration> weaponSupply;
    Usual<SharedIntEvent> openManySupplies;  // open so many, one after the other
    Usual<SharedBool> supplyPopupIsOpen;

    static int SupplyRewardsAmount();  // in stock
    static int MaxRV();                // free ones in each period
    static int Useds();                // of them
    static int Rank();
    static int GetCost();
    static bool CanBuySupply();
    static bool CanUseRewardSupply();
    static int GetRankUnlockRarity(Rarity);

    static void ReceiveSupplyRewards(int amount);
    static void UseSupplyRewards();
    static bool BuySupply();
    static bool RewardedSupply();
    static void ForceBuySupply();
    static void ActiveManySupplies(int amount) { Instance()->StartRoutine(Instance()->OpenMany(amount)); }

    FIELDS(SupplyManager, Component, weaponSupply, openManySupplies, supplyPopupIsOpen)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    int GetOrder() const override { return -30; }

private:
    Routine OpenMany(int amount);

    Interval refill = Interval::FromNowOn(1);
};
