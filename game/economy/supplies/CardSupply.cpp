#include "game/economy/supplies/CardSupply.h"

bool CardSupply::GetFirstRewardAvailable(Reward& reward) const {
    auto step = Ladder().FindReward();
    if (step) reward = Ladder().GetReward(step);
    return bool(step);
}

void CardSupply::CollectFirstRewardAvailable() {
    if (auto step = Ladder().FindReward()) CollectAccumulationReward(step.rank, step.number);
}
