// Ranks through which the player rises by opening supplies or crates: each has better chances and up to two rewards of its
// own. The owner holds the ranks as data, and a RankLadder that knows how far the player is on them.
#pragma once
#include "engine/object/Math.h"
#include "game/economy/Reward.h"
#include "game/economy/supplies/DropChance.h"

class KV_SaveGroup;

/// Counts are over the player's whole life.
struct DropRank {
    int PullsForRankUp = 0;
    bool HasFirstAccuulation = true;
    int PullsForFirstAccuulation = 0;
    Reward FirstAccumulation, SecondAccumulation;
    ::DropChance DropChance;
    void FindMistakes(Mistakes& mistakes) const {
        if (HasFirstAccuulation && PullsForFirstAccuulation > PullsForRankUp) mistakes.Add("PullsForFirstAccuulation", "comes after the rank itself has ended");
    }
    FIELDS(DropRank, NoBase, PullsForRankUp, HasFirstAccuulation, PullsForFirstAccuulation, FirstAccumulation, SecondAccumulation, DropChance)
};

class RankLadder {
public:
    struct Step {  // a rank, from 0, and its reward number 1 or 2
        int rank = -1, number = 0;
        explicit operator bool() const { return rank >= 0; }
    };
    /// Where the owner stores the pulls, and the number by which it stores the first rank.
    RankLadder(const std::vector<DropRank>& ranks, std::string pullsKey, int firstRank) : ranks(&ranks), pullsKey(std::move(pullsKey)), firstRank(firstRank) {}

    void FindMistakes(Mistakes&, std::string_view field) const;  // whose ranks they are
    void Load(KV_SaveGroup&);
    int Rank() const { return rank; }
    int Count() const { return int(ranks->size()); }
    const DropRank& At(int of) const { return (*ranks)[std::size_t(std::clamp(of, 0, Count() - 1))]; }
    int Pulls() const { return pulls; }
    float Progress(int of) const;       // of a rank: 0 when it begins, 1 when enough was opened for the next
    std::string GetCount() const;       // "58/60" on the way to the next rank
    const DropChance& ChanceOf(int of) const;
    int FirstWith(Rarity) const;        // the first rank, from 0, that can give one; 0 if none does

    void CountPull();
    bool Rise();                        // if it is due; one rank at a time
    void RankUp();

    bool IsReached(Step) const;         // collected or not
    bool CanCollect(Step step) const;
    std::vector<Step> FindRewards() const;  // that wait to be collected
    Step FindReward() const;            // the first of them
    const Reward& GetReward(Step) const;
    bool Collect(Step, Vector3 position);  // with drops, if there is a position; false if it can't be

private:
    const std::vector<DropRank>* ranks;
    std::string pullsKey;
    int firstRank = 0, rank = 0, pulls = 0;
    std::vector<std::string> collected;
    Ref<KV_SaveGroup> save;
};
