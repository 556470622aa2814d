/*
 * Counts what the player opens, raises his rank by it and hands out the rewards of the ranks.
 * Load() has to run first: Count() and Collect() write each change at once to the group that it
 * keeps. A collected reward is remembered by a key such as "2-1", rank and number, and
 * FindWaiting() gives the lowest one that is reached and has no such key yet.
 */
#include "game/economy/supplies/DropRanks.h"
#include "engine/object/Contains.h"
#include "game/core/registry/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"

void DropRanks::Load(const Ref<KV_SaveGroup>& group) {
    save = group;
    int saved = save->Get("Rank", 0);
    // A saved 7 becomes 4 in a list of 5, since At() doesn't check its index.
    rank = std::clamp(saved, 0, int(ranks.size()) - 1);
    if (rank != saved) Log::Warning("[{}] There is no rank {} any more: {} takes its place", save->name, saved, rank);
    amountOpened = save->Get("AmountOpened", 0);
    collected = save->Get("AccumulationRewards", std::vector<std::string>());
}

bool DropRanks::Count() {
    save->Set("AmountOpened", ++amountOpened);
    // One call rises by one rank at most, and at the last rank only the count goes on.
    if (amountOpened < At(rank).PullsForRankUp || rank + 1 >= int(ranks.size())) return false;
    save->Set("Rank", ++rank);
    return true;
}

float DropRanks::GetProgress(int of) const {
    int begin = of > 0 ? At(of - 1).PullsForRankUp : 0, end = At(of).PullsForRankUp;
    // With ranks that end at 10 and 30, 15 opened are 5 of 20, so 0.25 of the second. The
    // comparison also prevents a division by zero.
    return end > begin ? std::clamp(float(amountOpened - begin) / float(end - begin), 0.f, 1.f) : 1;
}

const DropChance& DropRanks::GetDropChance(int of) const { return At(std::clamp(of, 0, int(ranks.size()) - 1)).DropChance; }

int DropRanks::GetRankUnlockRarity(Rarity rarity) const {
    auto first = std::ranges::find_if(ranks, [&](auto& one) { return one.DropChance.GetProbabilityValue(rarity) > 0; });
    return first == ranks.end() ? 1 : int(first - ranks.begin()) + 1;
}

// ---- rewards

static std::string GetRewardKey(int rank, int number) { return fmt::format("{}-{}", rank, number); }

const Reward& DropRanks::GetReward(Step step) const {
    return step.number == 1 ? At(step.rank).FirstAccumulation : At(step.rank).SecondAccumulation;
}

bool DropRanks::IsReached(int of, int number) const {
    if (number == 2) return amountOpened >= At(of).PullsForRankUp;
    return of < rank || (of == rank && amountOpened >= At(of).PullsForFirstAccuulation);
}

bool DropRanks::CanCollect(int of, int number) const { return IsReached(of, number) && !Contains(collected, GetRewardKey(of, number)); }

bool DropRanks::Collect(int of, int number, Vector3 position, const std::string& placement) {
    if (!CanCollect(of, number)) return false;
    const Reward& reward = GetReward({of, number});
    collected.push_back(GetRewardKey(of, number));  // first, so that it is never granted twice
    save->Set("AccumulationRewards", collected);
    if (position == Vector3(0)) reward.CollectReward();
    else reward.CollectReward(3, position);
    GameBoxHelper::SendInfoEarn(reward, placement, number == 1 ? "first_accumulation" : "second_accumulation", "reward");
    return true;
}

DropRanks::Step DropRanks::FindWaiting() const {
    for (int of = 0; of <= rank; ++of) {
        // CanCollect() doesn't look at HasFirstAccuulation, so a rank without a first reward has
        // to be skipped here.
        if (At(of).HasFirstAccuulation && CanCollect(of, 1)) return {of, 1};
        if (CanCollect(of, 2)) return {of, 2};
    }
    return {};
}
