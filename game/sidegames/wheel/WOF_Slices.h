// The prizes on the wheel, in the order in which they lie on it, from the top clockwise.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/Reward.h"
#include "game/sidegames/types.h"

struct WOF_Slice {
    WOF_RewardRarity Rarity = WOF_RewardRarity::Common;
    float Probability = 1;  // against the others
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
