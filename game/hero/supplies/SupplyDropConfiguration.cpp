/*
 * Fills weapon supplies, gives their cards to the player and has them shown. OpenOne() is the
 * whole path: it draws weapons, adds the cards, raises showSupply and then reports the opening.
 * The listener of showSupply calls ShowWeapons(), which makes cards for the base class to show.
 * Cards must be added before they are shown, since the test for a new weapon counts what the
 * player owns.
 */
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "engine/services/Analytics.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/supplies/SupplyDropData.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(RankedDrops);
REGISTER(CardSupply);
REGISTER(SupplyDropConfiguration);
REGISTER_AS(SharedEvent<SupplyDropData>, SupplyDropDataEvent);

SupplyDropConfiguration::SupplyDropConfiguration()
    : CardSupply({Ranks, "AmountOpened", 0}, {"SupplyRewardsAmount", "FreeUseds", "NextFreeSupply"},
                 {RewardType::Supply, "popup_supply", "button_supply", "supply_rank_reward"}) {}

void SupplyDropConfiguration::Initialize() {
    Load(*suppliesSave, 0);
    // The count comes from the save, so Load() has to run first.
    supplyTutorial->SetValue(AmountSuppliesOpened() == 0);
}

int SupplyDropConfiguration::GetAmountCards() const {
    bool hasMore = PS_SPP_CRD_BON && PS_SPP_CRD_BON->Active();
    // The skill's extra cards are added after Worth::Cards(), which therefore doesn't change them.
    return Worth::Cards(SupplyWeaponCardsDropped) + (hasMore ? int(PS_SPP_CRD_BON->X()) : 0);
}

std::vector<WeaponSet> SupplyDropConfiguration::OpenSupply(int amount) {
    if (!supplyTutorial->GetValue()) return DrawWeapons(amount);
    // The flag falls with the first draw. The amount is ignored here: the tutorial supply has its
    // own fixed size.
    supplyTutorial->SetValue(false);
    return tutorialSupply;
}

std::vector<WeaponSet> SupplyDropConfiguration::DrawWeapons(int amount) const {
    std::vector<WeaponSet> drawn;
    // Each card draws its rarity and weapon on its own, so one supply can hold the same weapon
    // twice.
    for (int i = 0; i < amount; ++i) drawn.push_back(WeaponManager::GetRandomWeaponByRarity(GetDropChance().Drop(GetImproveDrop())));
    return drawn;
}

DropChance::Improves SupplyDropConfiguration::GetImproveAt(int rank) const {
    DropChance::Improves improves = CardSupply::GetImproveAt(rank);
    // Ranks before the first one with Epic get nothing, so the skill can't bring Epic cards early.
    if (PS_EPC_CHC_INR && PS_EPC_CHC_INR->Active() && rank >= ladder.FirstWith(Rarity::Epic)) improves[Rarity::Epic] += PS_EPC_CHC_INR->X();
    return improves;
}

void SupplyDropConfiguration::OpenOne(const std::string& payment) {
    std::vector<WeaponSet> weapons = OpenSupply();
    Rarity highest = EquipmentsManager::AddCards(weapons);
    openedSupply->SetValue(true);
    TheEconomy().onOpenSupply->Raise();
    // The flag is up only during this raise. GiveWeapons() in SupplyManager raises the same event
    // without setting it.
    isOpening = true;
    TheEconomy().showSupply->Raise(SupplyDropData{weapons});
    isOpening = false;
    OnOpenSupply();
    Statics<DesignEvents>().Design(fmt::format("weapons:supply:{}:{}", payment, Utility::ToSnakeCase(EnumName(highest))), TheRun().Level());
    OnOpenSupplyWithInfo.Raise(weapons, payment);
}

// ---- showing it

/// A weapon is new if all cards that the player has of it are among those that he is shown now.
static CardFind MakeCard(WeaponSet weapon, std::ptrdiff_t shown) {
    // At level 1, two cards shown and two owned mean a new weapon. With one owned before there are
    // three, and it isn't new.
    return {.what = WeaponManager::GetWeaponData(weapon),
            .name = WeaponManager::GetWeaponName(weapon),
            .icon = WeaponManager::GetWeaponIcon(weapon),
            .rarity = WeaponManager::GetRarityWeapon(weapon),
            .isNew = WeaponManager::GetWeaponLevel(weapon) == 1 && EquipmentsManager::GetAmountCards(weapon) == shown,
            .cardsText = EquipmentsManager::GetCardsText(weapon),
            .cardsShare = EquipmentsManager::GetCardsShare(weapon),
            .canUpgrade = WeaponManager::CanUpgradeWeapon(weapon)};
}

void SupplyDropConfiguration::ShowWeapons(const std::vector<WeaponSet>& weapons) {
    std::vector<CardFind> cards;
    for (WeaponSet weapon : weapons) cards.push_back(MakeCard(weapon, std::ranges::count(weapons, weapon)));
    Show(std::move(cards));
}

void SupplyDropConfiguration::OnCardsSeen(const std::vector<CardFind>& cards) {
    auto worth = [](const WeaponData& weapon) { return std::pair(weapon.Rarity, WeaponManager::GetPlayerDPS(weapon.Weapon)); };
    Ref<WeaponData> best;
    // Cards that hold no weapon are passed over. The comparison is strict, so of two equals the
    // first stays.
    for (auto& card : cards)
        if (auto* weapon = dynamic_cast<WeaponData*>(card.what.Get()); card.isNew && weapon && (!best || worth(*weapon) > worth(*best))) best = weapon;
    if (best) RaiseIfSet(newWeapon, best);
}
