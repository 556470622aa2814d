// The one form of everything that the game grants: quests, missions, passes, wheels and levels hold Rewards, and all of them
// are paid through CollectReward.
//   {"RewardType": "Currency", "Currency": "Ingot", "Amount": 25}
// How a type is granted says the room that it belongs to, in a source file:
//   static const RewardWay giveCards(RewardType::WeaponCard, [](const Reward& reward, const RewardDrops&) {...});
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/types.h"

class ChallengeConfiguration;
class HeroData;
class SupplyDropConfiguration;
enum class AllyRarity;
enum class WeaponSet;

/// What is seen of a reward: the whole amount is granted at once, whatever they do.
struct RewardDrops {
    int amount = 0;
    Vector3 from{0};
};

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

    int Count() const { return Saturate<int>(Amount); }

    void CollectReward(const RewardDrops& = {}) const;
    void CollectReward(int drops, Vector3 from) const { CollectReward(RewardDrops{drops, from}); }

    /// The picture that stands for it: a sprite's name, also for <sprite name=...> in a text.
    std::string GetIcon() const;

    bool operator==(const Reward&) const = default;
    static constexpr Limit limits[] = {{"Amount", {0.001}}};
    FIELDS(Reward, NoBase, RewardType, Currency, Random, Boost, Weapon, Stat, challenges, dropConfiguration,
           CardRarity, PerkRarity, AllyRarity, Amount, hero)
};

struct RewardWay {
    using Give = void (*)(const Reward&, const RewardDrops&);
    RewardWay(RewardType, Give);
};

/// A Reward is read by code of its own, so that whoever holds one needn't know all that it may name.
template <> struct ValueIo<Reward> {
    static void Read(Reward&, const JsonValue&, Reader&);
    static void Write(const Reward&, JsonWriter&, const Names&);
};
