// The names of rewarded videos for ads and analytics (placements), and the RewardRequest of each upgrade's and ally's button.
#pragma once
#include "game/ads/types.h"
#include <string_view>

enum class AllyType;
enum class UpgradeType;

struct RewardHelper {
    static std::string_view GetRVPlacement(RewardRequest);  // empty: there is no video for it
    static RewardRequest GetRewardRequestButton(UpgradeType);
    static RewardRequest GetRewardRequestButton(AllyType);
};
