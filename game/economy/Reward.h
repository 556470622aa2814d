// Reward: anything that the game can grant to the player. Quests, missions, passes, wheels and levels hold Rewards, and all of
// them are paid by CollectReward.
//   {"RewardType": "Currency", "Currency": "Ingot", "Amount": 25}
// The subsystem that a type of reward belongs to registers in a source file how it is granted:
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

enum class RewardType {
    Currency,
    Boost,
    Supply,
    WeaponCard,
    ImproveStats,  // retired: grants nothing
    Hero,
    None,
    ChallengeKey,
    RandonWeapons,
    RandomWeaponsByRarity,
    RecruitByRarity,
    RandomPerkByRarity,
    PerkCrate
};
NAMES(RewardType, Currency, Boost, Supply, WeaponCard, ImproveStats, Hero, None, ChallengeKey, RandonWeapons,
      RandomWeaponsByRarity, RecruitByRarity, RandomPerkByRarity, PerkCrate)

/// The drops that fly to the wallet when a reward is collected. They are only for show: the whole amount is granted at once.
struct RewardDrops {
    int amount = 0;
    Vector3 from{0};
};

struct Reward {
    ::RewardType RewardType = ::RewardType::Currency;
    ::Currency Currency = ::Currency::Money;
    bool Random = false;  // boosts: starts Amount random unlocked ones instead of Boost
    BoostType Boost = BoostType::Autoclick;
    WeaponSet Weapon{};
    UpgradeType Stat = UpgradeType::Income;
    std::vector<Ref<ChallengeConfiguration>> challenges;
    Ref<SupplyDropConfiguration> dropConfiguration;
    Rarity CardRarity = Rarity::Common, PerkRarity = Rarity::Common;
    ::AllyRarity AllyRarity{};
    double Amount = 1;  // minutes for a named boost; a whole number for all but currencies
    Ref<HeroData> hero;
    bool IsExact = false;  // pays Amount on every level: what the player is owed doesn't grow as other rewards do. Not for content

    int Count() const { return Saturate<int>(Amount); }
    ::Currency PaidIn() const;  // Currency, or another one if the player has no use for it any more

    void CollectReward(const RewardDrops& = {}) const;
    void CollectReward(int drops, Vector3 from) const { CollectReward(RewardDrops{drops, from}); }

    /// The name of the sprite that stands for the reward, also for <sprite name=...> in a text.
    std::string GetIcon() const;

    /// How much the player gets today, such as "1.2K" or, with a sign to stand before numbers, "×3"; of a hero the name, of an ally the rarity.
    std::string GetAmountText(std::string_view sign = "") const;

    bool operator==(const Reward&) const = default;
    static constexpr Limit limits[] = {{"Amount", {0.001}}};
    FIELDS(Reward, NoBase, RewardType, Currency, Random, Boost, Weapon, Stat, challenges, dropConfiguration,
           CardRarity, PerkRarity, AllyRarity, Amount, hero)
};

struct RewardWay {
    using Give = void (*)(const Reward&, const RewardDrops&);
    RewardWay(RewardType, Give);
};

/// Reads and writes a Reward in its own source file, so that classes that hold one needn't include every type that it names.
template <> struct ValueIo<Reward> {
    static void Read(Reward&, const JsonValue&, Reader&);
    static void Write(const Reward&, JsonWriter&, const Names&);
};
