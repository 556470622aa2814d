// Makes rewards grow with the player's level, as prices do. Content says what a beginner gets, such as 300 food; later the same
// reward pays more. Whatever pays, shows or reports such an amount asks here how much it is at the current level:
//   Worth::Today(reward), Worth::Today(Currency::Food, 300), Worth::Cards(6)
// content/economy/worth.json says how the rewards grow. What isn't listed there, such as ingots, pays the amount as written.
// It also says when a currency is of no use any more, as lab samples once the camp is complete. The store doesn't sell it from then
// on, and rewards pay another currency: reward.PaidIn() says which.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"

class SharedCondition;
struct Reward;

class Worth : public ConfigAsset {
public:
    KV_Dictionary<int, double> times;  // factor by level; grows exponentially in between, and stays the same after the last entry
    Ref<SharedCondition> isOfUse;      // if not set, always
    Currency instead{};                // what rewards pay once this is of no use
    double forEach = 1;                // how much of that for one of this, both as written for a beginner

    static bool IsOfUse(Currency);
    /// The currency and the amount, as written for a beginner, that a reward of so much pays now.
    static std::pair<Currency, double> Exchange(Currency, double amount);
    static double Today(Currency, double amount);
    static double Today(const Reward&);
    static int Cards(int amount);
    double GetTimes() const;

    static constexpr Limit limits[] = {{"forEach", {0.001}}};
    FIELDS(Worth, ConfigAsset, times, isOfUse, instead, forEach)
    void FindMistakes(Mistakes&) const;

private:
    static const Worth* Find(std::string_view kind);
    static double Today(std::string_view kind, double amount);
};
