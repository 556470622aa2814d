// He watches the video that he has asked for, until it ends, however it does.
#pragma once
#include "game/ads/rewards/RewardManager.h"
#include "tests/RunUntil.h"
#include <gtest/gtest.h>

inline void WatchVideo(Application& game) {
    ASSERT_TRUE(RunUntil(game, [] { return !RewardManager::IsWatching(); }, 60)) << "it never ends";
    game.Run(0.1);  // whoever offers one looks again
}
