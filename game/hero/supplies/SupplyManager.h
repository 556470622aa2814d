// The game's access to weapon supplies. SupplyDropConfiguration has the stock and opens them; this passes calls on to it, refills the
// free ones in time, and can open several in a row.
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

    static int SupplyRewardsAmount();  // in stock
    static int MaxRV();                // free ones in each period
    static int Useds();                // free ones that were used in this period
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
