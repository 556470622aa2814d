// One of the things that a product of the store holds.
//   {"ItemType": "Currency", "Currency": "Ingot", "Quantity": 500}
#pragma once
#include "engine/object/Ref.h"
#include "game/economy/types.h"
#include "game/progression/types.h"
#include "game/store/types.h"

class AllyData;
class HelperIncomeKillZombie;
class HeroData;

struct IAPItem {
    StoreTypeItem ItemType = StoreTypeItem::Ally;
    int Quantity = 0;
    // what it is of, as far as its kind needs that
    Ref<::AllyData> AllyData;
    ::Currency Currency = ::Currency::Money;
    ::Rarity Rarity = ::Rarity::Common;  // of cards
    Ref<HeroData> Hero;
    bool All = false;  // keys of every challenge, in place of Challenge
    ChallengeType Challenge = ChallengeType::BossRush;
    Ref<HelperIncomeKillZombie> HelperMoneyKill;  // money: Quantity counts kills

    FIELDS(IAPItem, NoBase, ItemType, Quantity, AllyData, Currency, Rarity, Hero, All, Challenge, HelperMoneyKill)
};
