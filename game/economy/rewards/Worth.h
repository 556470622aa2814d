// Keeps the worth of what is paid. Content says what a beginner gets: 300 food. What food buys costs more from week to week, so the
// same reward pays more along the road. Whoever pays, shows or reports such an amount asks here how much it is today:
//   Worth::Today(reward), Worth::Today(Currency::Food, 300), Worth::Cards(6)
// How it grows is content/economy/worth.json. What isn't there, such as ingots, pays as it is written.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"

struct Reward;

class Worth : public ConfigAsset {
public:
    KV_Dictionary<int, double> times;  // by the level of the road; evenly more in between, and no more beyond the last one

    static double Today(Currency, double amount);
    static double Today(const Reward&);
    static int Cards(int amount);
    double GetTimes() const;

    FIELDS(Worth, ConfigAsset, times)
    void FindMistakes(Mistakes&) const;

private:
    static double Today(std::string_view kind, double amount);
};
