#include "game/progression/resilience/ResilienceSteps.h"
#include "engine/data/Registry.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(RR_Step);
REGISTER(RR_ListSteps);

void RR_Step::Claim(Vector3 position, int index) const {
    reward.CollectReward(int(std::min(Worth::Today(reward), 8.0)), position);
    GameBoxHelper::SendInfoEarn(reward, "resilience_reward", fmt::format("reward_{}", index), "reward");
}
