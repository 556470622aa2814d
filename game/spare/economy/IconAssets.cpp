/*
 * Picks the icons for a reward by its type, for series of rewards. Currencies and boosts are
 * looked up in tables, while supplies, keys, crates and random boosts have one fixed set. A key
 * without an entry, or an unlisted type, gives nullopt.
 */
#include "game/spare/economy/IconAssets.h"
#include "game/economy/Reward.h"

REGISTER(AlliesStoreAssets);
REGISTER(EquipmentsAssets);
REGISTER(RewardAssets);

template <class Key>
static std::optional<RewardIcons> IconsOf(const KV_Dictionary<Key, RewardIcons>& table, Key key) {
    const RewardIcons* icons = table.Find(key);
    return icons ? std::optional(*icons) : std::nullopt;
}

std::optional<RewardIcons> RewardAssets::GetRewardIcons(const Reward& reward) const {
    switch (reward.RewardType) {
        case RewardType::Currency: return IconsOf(CurrencyIcons, reward.Currency);
        case RewardType::Boost: return reward.Random ? RandomBoost : IconsOf(BoostIcons, reward.Boost);
        case RewardType::Supply: return SupplyIcons;
        case RewardType::ChallengeKey: return ChallengeKeysIcons;
        case RewardType::PerkCrate: return CrateIcons;
        default: return {};
    }
}
