// What a weapon supply holds and costs, and the ranks through which the player rises by opening them: each has better chances
// and up to two rewards of its own.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/ads/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/supplies/DropRanks.h"

class KV_SaveGroup;
class PassiveSkillValues;

class SupplyDropConfiguration : public ConfigAsset {
public:
    int SupplyWeaponCardsDropped = 5;
    ::RewardRequest RewardRequest = ::RewardRequest::SupplyButton;
    Needed<KV_SaveGroup> save;
    Ref<PassiveSkillValues> PS_EPC_CHC_INR, PS_SPP_CRD_BON;
    int PremiumCurrencyCost = 0;
    int FreeSuppliesNumber = 0;        // for videos, in each period
    float FreeSuppliesReloadTime = 0;  // minutes
    std::vector<DropRank> Ranks;
    Ref<SharedBool> supplyTutorial;    // the next one is the first of all

    KV_ObserverEvent<> OnRankUp, OnAmountSuppliesChange, OnAccumulationRewardCollected;

    void Initialize();
    int Rank() const { return progress.Rank(); }
    int AmountSuppliesOpened() const { return progress.AmountOpened(); }
    int GetAmountCards() const;

    /// Draws; it gives nothing and counts nothing.
    std::vector<WeaponSet> OpenSupply() { return OpenSupply(GetAmountCards()); }
    std::vector<WeaponSet> OpenSupply(int amount);
    std::vector<WeaponSet> DrawWeapons(int amount) const;  // by lot, also while the first of all waits
    void OnOpenSupply();  // counts one that was opened

    const DropChance& GetDropChance() const { return progress.GetDropChance(); }
    const DropChance& GetDropChanceByRank(int rank) const { return progress.GetDropChance(rank); }
    float GetRankProgress(int rank) const { return progress.GetProgress(rank); }
    DropChance::Improves GetImproveDrop() const;
    int GetRankUnlockRarity(Rarity rarity) const { return progress.GetRankUnlockRarity(rarity); }  // counts from 1

    // The rewards of a rank, number 1 and 2.
    bool IsAccumulationReached(int rank, int number) const { return progress.IsReached(rank, number); }  // collected or not
    bool CanCollectAccumulationReward(int rank, int number) const { return progress.CanCollect(rank, number); }
    void CollectAccumulationReward(int rank, int number, Vector3 position = {});
    bool GetFirstRewardAvailabe(Reward&) const;
    void CollectFirstRewardAvailabe();

    FIELDS(SupplyDropConfiguration, ConfigAsset, SupplyWeaponCardsDropped, RewardRequest, save, PS_EPC_CHC_INR, PS_SPP_CRD_BON,
           PremiumCurrencyCost, FreeSuppliesNumber, FreeSuppliesReloadTime, Ranks, supplyTutorial)

private:
    DropRanks progress{Ranks};
};
