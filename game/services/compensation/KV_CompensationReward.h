// One reward of a compensation, converted from the service's texts to the game's own types.
#pragma once
#include "game/services/types.h"
#include <span>
#include <string>
#include <vector>

enum class Currency;
struct CompensationRewardData;
struct Reward;

struct KV_CompensationReward {
    KV_CompensationType CompensationType = KV_CompensationType::Currency;
    std::string RewardId;
    ::Currency Currency{};  // Money, if CompensationType isn't Currency
    double Amount = 0;

    Reward ToReward() const;
};

struct KV_CompensationRewardMapper {
    /// The rewards in their order, without those of unknown types.
    static std::vector<KV_CompensationReward> ToRewards(std::span<const CompensationRewardData>);
    static bool CanGrant(const CompensationRewardData&);  // false for a negative amount, or for 0, which also stands for an unreadable one
    static bool TryConvert(const CompensationRewardData&, KV_CompensationReward&);
};
