// What an expedition brings back: experience for the camp, currencies and supplies. The camp's level increases most of it.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/types.h"
#include "game/expeditions/types.h"

struct ExpeditionRewardData {
    ExpeditionRewardType RewardType = ExpeditionRewardType::Currency;
    ::Currency Currency = ::Currency::Money;
    int Amount = 0;

    double GetRewardAmount() const;  // a whole number
    ::Currency PaidIn() const;       // as Reward::PaidIn
    FIELDS(ExpeditionRewardData, NoBase, RewardType, Currency, Amount)
};

class ExpeditionReward : public ConfigAsset {
public:
    float CampExperience = 0;
    std::vector<ExpeditionRewardData> Rewards;

    float TotalExperience() const;
    bool IsValid() const;
    FIELDS(ExpeditionReward, ConfigAsset, CampExperience, Rewards)
};
