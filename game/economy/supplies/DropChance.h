// How likely each rarity is when a card or an ally is drawn, in percent. What is missing to 100 counts as Common.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"

struct DropChance {
    float ProbabilityCommon = 0, ProbabilityUncommon = 0, ProbabilityRare = 0, ProbabilityEpic = 0, ProbabilityLegendary = 0;
    using Improves = KV_Dictionary<Rarity, float>;  // percentage points that bonuses add to a rarity

    float GetProbabilityValue(Rarity) const;
    Rarity Drop(const Improves& = {}) const;
    /// The rarity for a number drawn between 0 and 100 plus all points in Improves.
    Rarity Drop(const Improves&, float drawn) const;

    void FindMistakes(Mistakes&) const;

    FIELDS(DropChance, NoBase, ProbabilityCommon, ProbabilityUncommon, ProbabilityRare, ProbabilityEpic, ProbabilityLegendary)
};
