// Runs the game until the video that the player has asked for has ended, in whatever way.
#pragma once
#include "game/ads/rewards/RewardManager.h"
#include "tests/RunUntil.h"
#include <gtest/gtest.h>

inline void WatchVideo(Application& game) {
    ASSERT_TRUE(RunUntil(game, [] { return !RewardManager::IsWatching(); }, 60)) << "it never ends";
    game.Run(0.1);  // buttons that offer a video look again whether there is one
}
