/*
 * Tracks how far the player has come through a list of ranks that the owner holds, and which of
 * their rewards he has collected. CountPull() only counts; Rise() has to follow it to turn the
 * count into a rank. Both write to the group given to Load(), as does Collect(), so Load() has to
 * run before them. The list is kept by pointer and has to live as long as the ladder.
 */
#include "game/economy/supplies/RankLadder.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "game/save/KV_SaveGroup.h"

static std::string KeyOf(RankLadder::Step step) { return fmt::format("{}-{}", step.rank, step.number); }

void RankLadder::Load(KV_SaveGroup& from) {
    // Static, because ranks goes on pointing to it. One rank without chances keeps At() from
    // indexing an empty list, and a draw from it gives Common unless bonuses add points.
    static const std::vector<DropRank> endless{{.PullsForRankUp = 1'000'000'000, .HasFirstAccuulation = false}};  // has no rewards
    if (ranks->empty()) {
        ranks = &endless;
        Log::Error("[{}] has no ranks: all that comes is common", from.GroupName);
    }
    save = &from;
    // With firstRank 1 a saved 3 is rank 2 in here, and a group without a saved rank starts at 0.
    int saved = from.Get("Rank", firstRank) - firstRank;
    rank = std::clamp(saved, 0, std::max(0, int(ranks->size()) - 1));
    if (rank != saved) Log::Warning("[{}] There is no rank {} any more: {} takes its place", from.GroupName, saved, rank);
    pulls = from.Get(pullsKey, 0);
    collected = from.Get("AccumulationRewards", std::vector<std::string>());
}

float RankLadder::Progress(int of) const {
    int begin = of > 0 ? At(of - 1).PullsForRankUp : 0, end = At(of).PullsForRankUp;
    return end > begin ? std::clamp(float(pulls - begin) / float(end - begin), 0.f, 1.f) : 1;
}

/// At the end of the highest rank it says so, instead of showing a full bar that leads nowhere.
std::string RankLadder::GetCount() const {
    int end = At(rank).PullsForRankUp;
    if (rank + 1 == Count() && pulls >= end) return "supply.HighestRank"_text.Get();
    // Pulls beyond the end aren't shown: 63 of 60 reads "60/60".
    return fmt::format("{}/{}", std::min(pulls, end), end);
}

const DropChance& RankLadder::ChanceOf(int of) const { return At(of).DropChance; }

int RankLadder::FirstWith(Rarity rarity) const {
    auto first = std::ranges::find_if(*ranks, [&](auto& one) { return one.DropChance.GetProbabilityValue(rarity) > 0; });
    return first == ranks->end() ? 0 : int(first - ranks->begin());
}

void RankLadder::CountPull() { save->Set(pullsKey, ++pulls); }

bool RankLadder::Rise() {
    if (pulls < At(rank).PullsForRankUp || rank + 1 >= int(ranks->size())) return false;
    RankUp();
    return true;
}

// Doesn't look for the end of the list; Rise() does that before it calls this.
void RankLadder::RankUp() { save->Set("Rank", ++rank + firstRank); }

bool RankLadder::IsReached(Step step) const {
    if (step.number != 1) return pulls >= At(step.rank).PullsForRankUp;
    return step.rank < rank || (step.rank == rank && pulls >= At(rank).PullsForFirstAccuulation);
}

bool RankLadder::CanCollect(Step step) const { return IsReached(step) && !Contains(collected, KeyOf(step)); }

std::vector<RankLadder::Step> RankLadder::FindRewards() const {
    std::vector<Step> found;
    for (int of = 0; of <= rank && of < Count(); ++of) {
        // The flag is checked only here: CanCollect() and Collect() don't look at it.
        if (At(of).HasFirstAccuulation && CanCollect({of, 1})) found.push_back({of, 1});
        if (CanCollect({of, 2})) found.push_back({of, 2});
    }
    return found;
}

RankLadder::Step RankLadder::FindReward() const {
    auto all = FindRewards();
    return all.empty() ? Step{} : all.front();
}

const Reward& RankLadder::GetReward(Step step) const { return step.number == 1 ? At(step.rank).FirstAccumulation : At(step.rank).SecondAccumulation; }

bool RankLadder::Collect(Step step, Vector3 position) {
    if (!CanCollect(step)) return false;
    collected.push_back(KeyOf(step));  // stored before it is granted, so that it is never granted twice
    save->Set("AccumulationRewards", collected);
    // A position of zero means that there is none, so drops can't be made to fly from the origin
    // itself.
    if (position == Vector3(0)) GetReward(step).CollectReward();
    else GetReward(step).CollectReward(3, position);
    return true;
}

void RankLadder::FindMistakes(Mistakes& mistakes, std::string_view field) const {
    if (ranks->empty()) mistakes.Add(field, "this list needs at least one");
    // Equal ends are a mistake too, as the upper rank would have no pulls of its own.
    for (int i = 1; i < Count(); ++i)
        if (At(i).PullsForRankUp <= At(i - 1).PullsForRankUp) mistakes.Add(fmt::format("{}/{}/PullsForRankUp", field, i), "ends before the rank below it");
}
