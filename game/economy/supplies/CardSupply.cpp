#include "game/economy/supplies/CardSupply.h"

bool CardSupply::GetFirstRewardAvailabe(Reward& reward) const {
    auto step = Ladder().FindReward();
    if (step) reward = Ladder().GetReward(step);
    return bool(step);
}

void CardSupply::CollectFirstRewardAvailabe() {
    if (auto step = Ladder().FindReward()) CollectAccumulationReward(step.rank, step.number);
}
