// What the player has: EXPECT_EQ(Owned(Currency::Food), 50), and the cards of his weapons and perks.
#pragma once
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include <optional>

inline double Owned(Currency currency) { return GameBoxHelper::GetCurrency(currency)->Value(); }
inline double Ingots() { return Owned(Currency::Ingot); }

/// The cards of all weapons, or only of those of a rarity.
inline int CountWeaponCards(std::optional<Rarity> rarity = {}) {
    int cards = 0;
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons())
        if (!rarity || WeaponManager::GetRarityWeapon(weapon) == *rarity) cards += EquipmentsManager::GetAmountCards(weapon);
    return cards;
}

/// The cards of all perks, or only of those of a rarity.
inline int CountPerkCards(std::optional<Rarity> rarity = {}) {
    int cards = 0;
    for (auto& perk : ThePerks().perks) if (!rarity || perk->rarity == *rarity) cards += perk->AmountCards();
    return cards;
}
