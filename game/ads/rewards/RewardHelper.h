// What a rewarded video is called outside the game, and which one a button asks for.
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
