// One thing that a compensation grants, with what the service writes turned into the game's own words.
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
    ::Currency Currency{};  // Money, if it is none
    double Amount = 0;

    Reward ToReward() const;
};

struct KV_CompensationRewardMapper {
    /// The rewards in their order, without those that nobody knows.
    static std::vector<KV_CompensationReward> ToRewards(std::span<const CompensationRewardData>);
    static bool CanGrant(const CompensationRewardData&);  // it takes nothing away
    static bool TryConvert(const CompensationRewardData&, KV_CompensationReward&);
};
