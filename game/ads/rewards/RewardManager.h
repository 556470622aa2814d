// Videos that the player watches for something: RewardManager::RequestReward(RewardRequest::Slot, [] { ... }).
#pragma once
#include "game/ads/types.h"
#include <functional>

class RewardManager {
public:
    /// Whether one could be watched now. The placement's own cooldown only matters to buttons that ask for it.
    static bool CanRequest(RewardRequest, bool cooldown = false);
    /// The callback runs once the reward is earned; else nothing happens.
    static void RequestReward(RewardRequest, std::function<void()> onReward);
    /// Too many were watched in a short time.
    static bool InCooldownEffect(RewardRequest);
    static void CooldownWarn();
};
