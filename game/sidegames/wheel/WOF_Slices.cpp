/*
 * Draws a slice at random by relative weight and checks that the weights allow it.
 */
#include "game/sidegames/wheel/WOF_Slices.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"

REGISTER(WOF_Slices);

int WOF_Slices::GetRandomByProbability() const {
    float all = 0;
    for (auto& slice : Slices) all += slice.Probability;
    float drawn = Random::Range(0.f, all);
    // With weights 1 and 3 and 2.5 drawn, 2.5 - 1 = 1.5 goes on and 1.5 - 3 is below zero, so
    // index 1 wins.
    for (std::size_t i = 0; i < Slices.size(); ++i)
        if ((drawn -= Slices[i].Probability) <= 0) return int(i);
    // Catches a remainder left by rounding.
    return int(Slices.size()) - 1;
}

void WOF_Slices::FindMistakes(Mistakes& mistakes) const {
    bool isSound = !Slices.empty() && std::ranges::all_of(Slices, [](auto& slice) { return slice.Probability >= 0; });
    if (!isSound) mistakes.Add("Slices", "there must be some, none with a probability below zero");
}
