#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/supplies/SupplyDropData.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"

REGISTER(RankedDrops);
REGISTER(CardSupply);
REGISTER(SupplyDropConfiguration);
REGISTER_AS(SharedEvent<SupplyDropData>, SupplyDropDataEvent);

void SupplyDropConfiguration::Initialize() { ladder.Load(*suppliesSave); }

int SupplyDropConfiguration::GetAmountCards() const {
    bool hasMore = PS_SPP_CRD_BON && PS_SPP_CRD_BON->Active();
    return SupplyWeaponCardsDropped + (hasMore ? int(PS_SPP_CRD_BON->X()) : 0);
}

std::vector<WeaponSet> SupplyDropConfiguration::OpenSupply() const {
    auto opened = std::size_t(AmountSuppliesOpened());
    std::vector<WeaponSet> weapons = opened < firstSupplies.size() ? firstSupplies[opened] : std::vector<WeaponSet>();
    for (WeaponSet drawn : DrawWeapons(GetAmountCards() - int(weapons.size()))) weapons.push_back(drawn);
    return weapons;
}

std::vector<WeaponSet> SupplyDropConfiguration::DrawWeapons(int amount) const {
    std::vector<WeaponSet> drawn;
    for (int i = 0; i < amount; ++i) drawn.push_back(WeaponManager::GetRandomWeaponByRarity(GetDropChance().Drop(GetImproveDrop())));
    return drawn;
}

void SupplyDropConfiguration::OnOpenSupply() {
    ladder.CountPull();
    OnAmountSuppliesChange.Raise();
    if (ladder.Rise()) OnRankUp.Raise();
}

DropChance::Improves SupplyDropConfiguration::GetImproveDrop() const {
    DropChance::Improves improves;
    if (PS_EPC_CHC_INR && PS_EPC_CHC_INR->Active() && Rank() >= ladder.FirstWith(Rarity::Epic)) improves[Rarity::Epic] = PS_EPC_CHC_INR->X();
    if (auto subscribed = Subscribed(VIPRewardType::ImprovedGachaDrop))
        for (auto& [rarity, points] : subscribed->ImproveGachaSupply().entries) improves[rarity] += points;
    return improves;
}

void SupplyDropConfiguration::CollectAccumulationReward(int of, int number, Vector3 position) {
    if (!ladder.Collect({of, number}, position)) return;
    GameBoxHelper::SendInfoEarn(ladder.GetReward({of, number}), "supply_rank_reward", number == 1 ? "first_accumulation" : "second_accumulation", "reward");
    OnAccumulationRewardCollected.Raise();
}

// ---- opening it

static CardFind MakeCard(WeaponSet weapon) {
    return {.what = WeaponManager::GetWeaponData(weapon),
            .name = WeaponManager::GetWeaponName(weapon),
            .icon = WeaponManager::GetWeaponIcon(weapon),
            .rarity = WeaponManager::GetRarityWeapon(weapon),
            .amount = 0,
            .cardsText = EquipmentsManager::GetCardsText(weapon),
            .cardsShare = EquipmentsManager::GetCardsShare(weapon),
            .canUpgrade = WeaponManager::CanUpgradeWeapon(weapon)};
}

void SupplyDropConfiguration::ShowWeapons(const std::vector<WeaponSet>& weapons) {
    KV_Dictionary<WeaponSet, CardFind> found;
    for (WeaponSet weapon : weapons) {
        if (!found.Find(weapon)) found[weapon] = MakeCard(weapon);
        ++found[weapon].amount;
    }
    std::vector<CardFind> cards;
    for (auto& [weapon, card] : found.entries) {  // all cards that the player has are from this supply
        card.isNew = EquipmentsManager::GetAmountCards(weapon) == card.amount && WeaponManager::GetWeaponLevel(weapon) == 1;
        cards.push_back(card);
    }
    Show(cards);
}

void SupplyDropConfiguration::OnCardsSeen(const std::vector<CardFind>& cards) {
    auto worth = [](const WeaponData& weapon) { return std::pair(weapon.Rarity, WeaponManager::GetPlayerDPS(weapon.Weapon)); };
    Ref<WeaponData> best;
    for (auto& card : cards)
        if (auto* weapon = dynamic_cast<WeaponData*>(card.what.Get()); card.isNew && weapon && (!best || worth(*weapon) > worth(*best))) best = weapon;
    if (best) RaiseIfSet(newWeapon, best);
}

int SupplyDropConfiguration::GetStock() const { return SupplyManager::SupplyRewardsAmount(); }
int SupplyDropConfiguration::GetFreeLeft() const { return std::max(0, FreeSuppliesNumber - SupplyManager::Useds()); }
TimeSpan SupplyDropConfiguration::GetTimeToFree() const { return SupplyManager::TimeToFreeSupplies(); }
void SupplyDropConfiguration::OpenFree() { SupplyManager::RewardedSupply(); }

bool SupplyDropConfiguration::Open() {
    if (GetStock() == 0) return SupplyManager::BuySupply();
    SupplyManager::UseSupplyRewards();
    return true;
}

void SupplyDropConfiguration::Watch(const Handler<>& changed) {
    auto supplies = SupplyManager::Instance();
    for (auto* event : {&supplies->OnChangeFreeSupplies, &supplies->OnSupplyRewardsAmountChange, &OnRankUp, &OnAmountSuppliesChange, &OnAccumulationRewardCollected})
        event->Register(changed);
}
