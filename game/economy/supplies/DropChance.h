// How likely each rarity is, in percent. What they leave of 100 is Common too.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"

struct DropChance {
    float ProbabilityCommon = 0, ProbabilityUncommon = 0, ProbabilityRare = 0, ProbabilityEpic = 0, ProbabilityLegendary = 0;
    using Improves = KV_Dictionary<Rarity, float>;  // points that bonuses add

    float GetProbabilityValue(Rarity) const;
    Rarity Drop(const Improves& = {}) const;
    /// The rarity of a draw between 0 and 100, with all that is added.
    Rarity Drop(const Improves&, float drawn) const;

    void FindMistakes(Mistakes&) const;

    FIELDS(DropChance, NoBase, ProbabilityCommon, ProbabilityUncommon, ProbabilityRare, ProbabilityEpic, ProbabilityLegendary)
};
