// What a weapon supply holds and costs, and the ranks through which the player rises by opening them: each has better chances
// and up to two rewards of its own.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/SharedVariable.h"
#include "game/ads/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/rewards/Reward.h"
#include "game/economy/supplies/DropChance.h"

class KV_SaveGroup;
class PassiveSkillValues;

/// Counts are over the player's whole life.
struct DropRank {
    int PullsForRankUp = 0;
    bool HasFirstAccuulation = true;
    int PullsForFirstAccuulation = 0;
    Reward FirstAccumulation, SecondAccumulation;
    ::DropChance DropChance;
    FIELDS(DropRank, NoBase, PullsForRankUp, HasFirstAccuulation, PullsForFirstAccuulation, FirstAccumulation, SecondAccumulation, DropChance)
};

class SupplyDropConfiguration : public ConfigAsset {
public:
    int SupplyWeaponCardsDropped = 5;
    ::RewardRequest RewardRequest = ::RewardRequest::SupplyButton;
    Needed<KV_SaveGroup> save;
    Usual<PassiveSkillValues> PS_EPC_CHC_INR, PS_SPP_CRD_BON;
    int PremiumCurrencyCost = 0;
    int FreeSuppliesNumber = 0;        // for videos, in each period
    float FreeSuppliesReloadTime = 0;  // minutes
    std::vector<DropRank> Ranks;
    Ref<SharedBool> supplyTutorial;    // the next one is the first of all

    KV_ObserverEvent<> OnRankUp, OnAmountSuppliesChange, OnAccumulationRewardCollected;

    void Initialize();
    int Rank() const { return rank; }
    int AmountSuppliesOpened() const { return amountSuppliesOpened; }
    int GetAmountCards() const;

    /// Draws; it gives nothing and counts nothing.
    std::vector<WeaponSet> OpenSupply() { return OpenSupply(GetAmountCards()); }
    std::vector<WeaponSet> OpenSupply(int amount);
    std::vector<WeaponSet> DrawWeapons(int amount) const;  // by lot, also while the first of all waits
    void OnOpenSupply();  // counts one that was opened

    const DropChance& GetDropChance() const { return Ranks[std::size_t(rank)].DropChance; }
    const DropChance& GetDropChanceByRank(int rank) const;
    /// How much of this rank is done: 0 when it begins, 1 when enough supplies were opened for the next.
    float GetRankProgress(int rank) const;
    DropChance::Improves GetImproveDrop() const;
    int GetRankUnlockRarity(Rarity) const;  // counts from 1

    // The rewards of a rank, number 1 and 2.
    bool IsAccumulationReached(int rank, int number) const;  // collected or not
    bool CanCollectAccumulationReward(int rank, int number) const;
    void CollectAccumulationReward(int rank, int number, Vector3 position = {});
    bool GetFirstRewardAvailabe(Reward&) const;
    void CollectFirstRewardAvailabe();

    FIELDS(SupplyDropConfiguration, ConfigAsset, SupplyWeaponCardsDropped, RewardRequest, save, PS_EPC_CHC_INR, PS_SPP_CRD_BON,
           PremiumCurrencyCost, FreeSuppliesNumber, FreeSuppliesReloadTime, Ranks, supplyTutorial)

private:
    struct Step {
        int rank = -1, number = 0;
    };
    Step FindReward() const;
    const Reward& GetReward(Step step) const;
    void RankUp();

    int rank = 0, amountSuppliesOpened = 0;
    std::vector<std::string> accumulationRewards;  // that were collected
};
