// The basic types of the economy: currencies, rarities, and the kinds of awards, boosts and stats. A Reward and its RewardType are in
// game/economy/Reward.h, since a reward names things of nearly every subsystem.
#pragma once
#include "engine/data/Fields.h"
#include <string>

enum class Currency { Money, Ingot, Coupon, Food, Material, Lab, Radio };
NAMES(Currency, Money, Ingot, Coupon, Food, Material, Lab, Radio)

/// How rare weapons, perks, supplies and rewards are. Allies have an AllyRarity.
enum class Rarity { Common, Uncommon, Rare, Epic, Legendary };
NAMES(Rarity, Common, Uncommon, Rare, Epic, Legendary)

enum class AwardType { Currency, Weapon };
NAMES(AwardType, Currency, Weapon)

/// What a level or a challenge pays when it is won.
struct Award {
    AwardType Type = AwardType::Currency;
    ::Currency Currency = ::Currency::Money;
    float Value = 0;
    int Amount = 0;
    FIELDS(Award, NoBase, Type, Currency, Value, Amount)
};

enum class BoostType { Autoclick, Damage, Income, AlliesDamage, DamageReduction, Perks };
NAMES(BoostType, Autoclick, Damage, Income, AlliesDamage, DamageReduction, Perks)

/// The stats that the player upgrades with money.
enum class UpgradeType { Income, Attack, Health };
NAMES(UpgradeType, Income, Attack, Health)

enum class LimitUpgradeMode { Infinity, Limited };
NAMES(LimitUpgradeMode, Infinity, Limited)

/// How one wallet changes while an OfflineIncomeClaim is paid.
struct OfflineIncomeBalance {
    std::string CurrencyName;  // the name of the wallet's asset
    double Before = 0;
    double After = 0;
    double Change = 0;
    bool IsCoupon = false;
    bool Applied = false;  // stored together with the new amount: from then on the wallet may change without affecting the claim
    FIELDS(OfflineIncomeBalance, NoBase, CurrencyName, Before, After, Change, IsCoupon, Applied)
};

/// An offline income that is being paid into the wallets. Stored first, so that a kill in between neither loses nor doubles it.
struct OfflineIncomeClaim {
    int Version = 1;
    std::string PreviousTime;
    std::string NextTime;
    Currency CurrencyType = Currency::Money;
    double RewardAmount = 0;
    int Multiplier = 0;
    bool ByCoupon = false;
    std::vector<OfflineIncomeBalance> Balances;  // the currency of the income comes first
    FIELDS(OfflineIncomeClaim, NoBase, Version, PreviousTime, NextTime, CurrencyType, RewardAmount, Multiplier, ByCoupon,
           Balances)
};
