// The prizes of the wheel of fortune, clockwise from the top.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/Reward.h"
#include "game/sidegames/types.h"

struct WOF_Slice {
    WOF_RewardRarity Rarity = WOF_RewardRarity::Common;
    float Probability = 1;  // relative to the other slices
    ::Reward Reward;
    FIELDS(WOF_Slice, NoBase, Rarity, Probability, Reward)
};

class WOF_Slices : public ConfigAsset {
public:
    std::vector<WOF_Slice> Slices;

    int GetRandomByProbability() const;  // its index
    void FindMistakes(Mistakes&) const;
    FIELDS(WOF_Slices, ConfigAsset, Slices)
};
