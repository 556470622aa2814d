// What a weapon supply holds and costs, and the ranks through which the player rises by opening them.
#pragma once
#include "engine/shared/SharedVariable.h"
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
    int FreeSuppliesNumber = 0;        // for watching videos, in each period
    float FreeSuppliesReloadTime = 0;  // minutes
    std::vector<DropRank> Ranks;
    std::vector<WeaponSet> tutorialSupply;   // what the player's very first supply holds, so that everybody learns with the same weapons
    Usual<SharedBool> supplyTutorial;        // whether the next supply is that very first one
    Usual<SharedEvent<Ref<WeaponData>>> newWeapon;  // raised when the cards were seen: the best new weapon, by rarity and then by damage

    Usual<SharedBool> openedSupply;          // whether the player has ever opened a supply

    KV_ObserverEvent<std::vector<WeaponSet>, std::string> OnOpenSupplyWithInfo;  // the weapons, and how the supply was paid

    SupplyDropConfiguration();
    void Initialize();
    int Rank() const { return ladder.Rank(); }
    int AmountSuppliesOpened() const { return ladder.Pulls(); }
    int GetAmountCards() const;

    /// Only draws weapons: it gives no cards and counts nothing.
    std::vector<WeaponSet> OpenSupply() { return OpenSupply(GetAmountCards()); }
    std::vector<WeaponSet> OpenSupply(int amount);
    std::vector<WeaponSet> DrawWeapons(int amount) const;  // by chance, even while the very first supply is still to come
    void ForceOpen() { OpenOne("reward"); }                // opens one that is neither paid for nor taken from the stock
    void ShowWeapons(const std::vector<WeaponSet>&);       // shows cards that the player already has

    /// How much of this rank is done: 0 when it begins, 1 when enough supplies were opened for the next.
    float GetRankProgress(int rank) const { return ladder.Progress(rank); }
    DropChance::Improves GetImproveAt(int rank) const override;
    Purchase GetPrice() const override { return {.Currency = ::Currency::Ingot, .Value = PremiumCurrencyCost}; }
    int GetFreeMost() const override { return FreeSuppliesNumber; }
    TimeSpan GetFreePeriod() const override { return TimeSpan::FromMinutes(FreeSuppliesReloadTime); }
    ::RewardRequest GetRequest() const override { return RewardRequest; }
    void OnCardsSeen(const std::vector<CardFind>&) override;

    static constexpr Limit limits[] = {{"PremiumCurrencyCost", {1}}, {"SupplyWeaponCardsDropped", {1}}};
    FIELDS(SupplyDropConfiguration, CardSupply, SupplyWeaponCardsDropped, RewardRequest, suppliesSave, PS_EPC_CHC_INR, PS_SPP_CRD_BON, PremiumCurrencyCost,
           FreeSuppliesNumber, FreeSuppliesReloadTime, Ranks, tutorialSupply, supplyTutorial, newWeapon, openedSupply)
    void FindMistakes(Mistakes& mistakes) const { ladder.FindMistakes(mistakes, "Ranks"); }

protected:
    void OpenOne(const std::string& payment) override;
};
