// The game's access to weapon supplies. SupplyDropConfiguration keeps the stock and opens supplies. This class passes calls on to it, renews
// the free supplies when their period is over, and can open several supplies in a row.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Interval.h"
#include "game/core/pools/Singleton.h"
#include "game/economy/types.h"

class SupplyDropConfiguration;

class SupplyManager : public Singleton<SupplyManager> {
public:
    Usual<SupplyDropConfiguration> weaponSupply;
    Usual<SharedIntEvent> openManySupplies;  // opens that many, one after the other
    Usual<SharedBool> supplyPopupIsOpen;

    static int SupplyRewardsAmount();  // supplies in stock
    static int MaxRV();                // free supplies in each period
    static int Useds();                // free supplies that the player has opened in this period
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
