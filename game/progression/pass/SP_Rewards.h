// The rewards of the season pass: for each level one for everybody and one for owners of the premium pass, and an extra one for
// every level beyond the last.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/Reward.h"
#include "game/progression/types.h"
#include <optional>

class SP_Rewards : public ConfigAsset {
public:
    std::vector<Reward> freeRewards, premiumRewards;  // from level 1 on
    Reward extraReward;

    const std::vector<Reward>& FreeRewards() const { return freeRewards; }
    const std::vector<Reward>& PremiumRewards() const { return premiumRewards; }
    const Reward& ExtraReward() const { return extraReward; }
    std::optional<Reward> GetReward(SP_MissionType, int level) const;

    FIELDS(SP_Rewards, ConfigAsset, freeRewards, premiumRewards, extraReward)
    void FindMistakes(Mistakes&) const;
};
