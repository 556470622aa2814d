// Makes rewards grow with the player's level, as prices do. Content says what a beginner gets, such as 300 food; later the same
// reward pays more. Whatever pays, shows or reports such an amount asks here how much it is at the current level:
//   Worth::Today(reward), Worth::Today(Currency::Food, 300), Worth::Cards(6)
// content/economy/worth.json says how the rewards grow. What isn't listed there, such as ingots, pays the amount as written.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"

struct Reward;

class Worth : public ConfigAsset {
public:
    KV_Dictionary<int, double> times;  // factor by level; grows exponentially in between, and stays the same after the last entry

    static double Today(Currency, double amount);
    static double Today(const Reward&);
    static int Cards(int amount);
    double GetTimes() const;

    FIELDS(Worth, ConfigAsset, times)
    void FindMistakes(Mistakes&) const;

private:
    static double Today(std::string_view kind, double amount);
};
