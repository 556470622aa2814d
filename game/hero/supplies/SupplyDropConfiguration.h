// What a weapon supply holds and costs, and the ranks through which the player rises by opening them.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/ads/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/supplies/CardSupply.h"
#include "game/hero/types.h"

class KV_SaveGroup;
class PassiveSkillValues;
class WeaponData;

class SupplyDropConfiguration : public CardSupply {
public:
    int SupplyWeaponCardsDropped = 5;
    ::RewardRequest RewardRequest = ::RewardRequest::SupplyButton;
    Usual<KV_SaveGroup> suppliesSave;
    Usual<PassiveSkillValues> PS_EPC_CHC_INR, PS_SPP_CRD_BON;
    int PremiumCurrencyCost = 0;
    int FreeSuppliesNumber = 0;        // for videos, in each period
    float FreeSuppliesReloadTime = 0;  // minutes
    std::vector<DropRank> Ranks;
    std::vector<WeaponSet> tutorialSupply;   // what the first of all holds, so that everybody learns with the same weapons
    Usual<SharedBool> supplyTutorial;        // it is the next one
    Usual<SharedEvent<Ref<WeaponData>>> newWeapon;  // the best of the rarest that the player did not have before, once he has seen it

    KV_ObserverEvent<> OnRankUp, OnAmountSuppliesChange, OnAccumulationRewardCollected;

    void Initialize();
    int Rank() const { return ladder.Rank(); }
    int AmountSuppliesOpened() const { return ladder.Pulls(); }
    int GetAmountCards() const;

    /// Draws; it gives nothing and counts nothing.
    std::vector<WeaponSet> OpenSupply() { return OpenSupply(GetAmountCards()); }
    std::vector<WeaponSet> OpenSupply(int amount);
    std::vector<WeaponSet> DrawWeapons(int amount) const;  // also while the first of all waits
    void OnOpenSupply();  // counts one that was opened

    const DropChance& GetDropChance() const { return ladder.ChanceOf(Rank()); }
    const DropChance& GetDropChanceByRank(int rank) const { return ladder.ChanceOf(rank); }
    /// How much of this rank is done: 0 when it begins, 1 when enough supplies were opened for the next.
    float GetRankProgress(int rank) const { return ladder.Progress(rank); }
    const RankLadder& Ladder() const override { return ladder; }
    DropChance::Improves GetImproveDrop() const override;
    int GetRankUnlockRarity(Rarity rarity) const { return ladder.FirstWith(rarity) + 1; }  // counts from 1

    // The rewards of a rank, number 1 and 2.
    bool CanCollectAccumulationReward(int rank, int number) const { return ladder.CanCollect({rank, number}); }
    void CollectAccumulationReward(int rank, int number, Vector3 position = {}) override;

    // ---- opening it, which the SupplyManager does
    void ShowWeapons(const std::vector<WeaponSet>&);  // which the player has got
    int GetStock() const override;
    Purchase GetPrice() const override { return {.Currency = ::Currency::Ingot, .Value = PremiumCurrencyCost}; }
    int GetFreeLeft() const override;
    int GetFreeMost() const override { return FreeSuppliesNumber; }
    TimeSpan GetTimeToFree() const override;
    ::RewardRequest GetRequest() const override { return RewardRequest; }
    bool Open() override;
    void OpenFree() override;
    void Watch(const Handler<>&) override;
    void OnCardsSeen(const std::vector<CardFind>&) override;

    static constexpr Limit limits[] = {{"PremiumCurrencyCost", {1}}, {"SupplyWeaponCardsDropped", {1}}};
    FIELDS(SupplyDropConfiguration, CardSupply, SupplyWeaponCardsDropped, RewardRequest, suppliesSave, PS_EPC_CHC_INR, PS_SPP_CRD_BON, PremiumCurrencyCost,
           FreeSuppliesNumber, FreeSuppliesReloadTime, Ranks, tutorialSupply, supplyTutorial, newWeapon)
    void FindMistakes(Mistakes& mistakes) const { ladder.FindMistakes(mistakes, "Ranks"); }

private:
    RankLadder ladder{Ranks, "AmountOpened", 0};
};
