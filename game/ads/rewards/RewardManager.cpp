#include "game/ads/rewards/RewardManager.h"

// No video is at hand yet.
bool RewardManager::CanRequest(RewardRequest, bool) { return false; }
void RewardManager::RequestReward(RewardRequest, std::function<void()>) {}
bool RewardManager::InCooldownEffect(RewardRequest) { return false; }
void RewardManager::CooldownWarn() {}
