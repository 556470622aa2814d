/*
 * Draws a rarity by laying the chances end to end and finding the one in which a random number
 * falls.
 */
#include "game/economy/supplies/DropChance.h"
#include "engine/system/Random.h"

float DropChance::GetProbabilityValue(Rarity rarity) const {
    switch (rarity) {
    case Rarity::Uncommon: return ProbabilityUncommon;
    case Rarity::Rare: return ProbabilityRare;
    case Rarity::Epic: return ProbabilityEpic;
    case Rarity::Legendary: return ProbabilityLegendary;
    default: return ProbabilityCommon;
    }
}

Rarity DropChance::Drop(const Improves& improves) const {
    float range = 100;
    // Points lengthen the range instead of being taken from other rarities: 10 for Epic make it
    // 110.
    for (auto& [rarity, points] : improves.entries) range += points;
    return Drop(improves, Random::Range(0.f, range));
}

Rarity DropChance::Drop(const Improves& improves, float drawn) const {
    float sum = 0;
    for (Rarity rarity : {Rarity::Common, Rarity::Uncommon, Rarity::Rare, Rarity::Epic, Rarity::Legendary}) {
        // With 70, 20 and 10 for the first three, a drawn 85 passes 70 and stops at 90: Uncommon.
        sum += GetProbabilityValue(rarity) + improves.Get(rarity);
        if (drawn <= sum) return rarity;
    }
    return Rarity::Common;
}

void DropChance::FindMistakes(Mistakes& mistakes) const {
    float sum = ProbabilityCommon + ProbabilityUncommon + ProbabilityRare + ProbabilityEpic + ProbabilityLegendary;
    // The margin allows for rounding. A sum below 100 is no mistake, as Drop() gives the rest to
    // Common.
    if (sum > 100.01f) mistakes.Add("ProbabilityCommon", fmt::format("all chances together make {} percent", sum));
}
