// The one form of everything that the game grants: quests, missions, passes, wheels and levels hold Rewards, and all of them
// are paid through CollectReward.
//   {"RewardType": "Currency", "Currency": "Ingot", "Amount": 25}
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/types.h"

class ChallengeConfiguration;
class HeroData;
class SupplyDropConfiguration;
enum class AllyRarity;
enum class WeaponSet;

struct Reward {
    ::RewardType RewardType = ::RewardType::Currency;
    ::Currency Currency = ::Currency::Money;
    bool Random = false;  // boosts: any that are open, in place of Boost
    BoostType Boost = BoostType::Autoclick;
    WeaponSet Weapon{};
    UpgradeType Stat = UpgradeType::Income;
    std::vector<Ref<ChallengeConfiguration>> challenges;
    Ref<SupplyDropConfiguration> dropConfiguration;
    Rarity CardRarity = Rarity::Common, PerkRarity = Rarity::Common;
    ::AllyRarity AllyRarity{};
    double Amount = 1;  // whole, but for a currency; of a named boost minutes
    Ref<HeroData> hero;

    void CollectReward() const { CollectReward(false, 0, {}); }
    /// Shows so many drops at a place in the world as well. The whole amount is granted at once, whatever they do.
    void CollectReward(int amountDrop, Vector3 position) const { CollectReward(true, amountDrop, position); }
    void CollectReward(bool drop, int amountDrop, Vector3 position) const;

    /// The picture that stands for it: a sprite's name, also for <sprite name=...> in a text.
    std::string GetIcon() const;

    bool operator==(const Reward&) const = default;
    FIELDS(Reward, NoBase, RewardType, Currency, Random, Boost, Weapon, Stat, challenges, dropConfiguration,
           CardRarity, PerkRarity, AllyRarity, Amount, hero)
};

/// Of its own, so that whoever holds a Reward needn't know all that it may name.
template <> struct ValueIo<Reward> {
    static void Read(Reward&, const JsonValue&, Reader&);
    static void Write(const Reward&, JsonWriter&, const Names&);
};
