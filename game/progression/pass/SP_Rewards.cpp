/*
 * Finds the reward of a level for either type of pass, and reports lists that are empty or differ
 * in length.
 */
#include "game/progression/pass/SP_Rewards.h"
#include "engine/data/Registry.h"

REGISTER(SP_Rewards);

std::optional<Reward> SP_Rewards::GetReward(SP_MissionType type, int level) const {
    if (level < 1) return {};
    auto& rewards = type == SP_MissionType::Premium ? premiumRewards : freeRewards;
    if (std::size_t(level) <= rewards.size()) return rewards[level - 1];
    // Level 1 is at index 0. With 30 levels, level 31 gives the extra reward for the premium type
    // and nothing for the free one.
    return type == SP_MissionType::Premium ? std::optional(extraReward) : std::nullopt;
}

void SP_Rewards::FindMistakes(Mistakes& mistakes) const {
    if (freeRewards.empty()) mistakes.Add("freeRewards", "a season needs a level");
    if (freeRewards.size() != premiumRewards.size())
        mistakes.Add("premiumRewards", fmt::format("{} levels have a free reward, {} a premium one", freeRewards.size(), premiumRewards.size()));
}
