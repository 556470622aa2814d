/*
 * Checks the lists from which expeditions are drawn. The valid entries are returned as indexes
 * into the full lists, so they stay usable as keys after bad entries are skipped.
 */
#include "game/expeditions/data/ExpeditionVariable.h"
#include "engine/data/Registry.h"
#include "game/allies/data/AllyData.h"
#include "game/expeditions/ExpeditionReward.h"

REGISTER(ExpeditionVariable);

// Null if the journey needs no particular ally.
Ref<AllyData> ExpeditionVariable::GetRequiredAlly(int journey) const {
    auto* found = AllyData.Find(journey);
    return found ? *found : nullptr;
}

bool ExpeditionVariable::IsValidRequirement(std::size_t i) const {
    // The caller keeps i within AlliesRequired, so only Time is checked here. A required ally
    // takes a place in the team, so such a journey needs at least 1.
    if (i >= Time.size() || AlliesRequired[i] < (GetRequiredAlly(int(i)) ? 1 : 0)) return false;
    const KV_Time& time = Time[i];
    // Each part is checked as well as the sum: 1 hour and -30 minutes add up to 1800 seconds, yet
    // are refused.
    return std::min({time.Hour, time.Minutes, time.Seconds}) >= 0 && time.GetTotalSeconds() > 0;
}

std::vector<int> ExpeditionVariable::GetValidRequirements() const {
    std::vector<int> valid;
    for (std::size_t i = 0; i < AlliesRequired.size(); ++i) if (IsValidRequirement(i)) valid.push_back(int(i));
    return valid;
}

std::vector<int> ExpeditionVariable::GetValidRewards() const {
    std::vector<int> valid;
    for (std::size_t i = 0; i < Rewards.size(); ++i) if (Rewards[i] && Rewards[i]->IsValid()) valid.push_back(int(i));
    return valid;
}

void ExpeditionVariable::FindMistakes(Mistakes& mistakes) const {
    // Comparing with the longer list also finds unequal lengths: 3 times and 2 numbers give at
    // most 2 valid journeys.
    if (GetValidRequirements().size() != std::max(Time.size(), AlliesRequired.size()))
        mistakes.Add("AlliesRequired", "each journey needs a time above zero and a number of allies");
    for (auto& [journey, _] : AllyData.entries)
        if (journey < 0 || journey >= int(Time.size())) mistakes.Add("AllyData", fmt::format("there is no journey {}: they count from 0", journey));
    if (Rewards.empty() || GetValidRewards().size() != Rewards.size()) mistakes.Add("Rewards", "there must be some, none with an amount below zero");
}
