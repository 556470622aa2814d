// The ranks through which the player rises by opening supplies or crates, or by recruiting. Each rank has better chances and up
// to two rewards. The owner, a RankedDrops, has the ranks as data, and a RankLadder that knows how far the player has come.
#pragma once
#include "engine/object/Math.h"
#include "game/economy/Reward.h"
#include "game/economy/supplies/DropChance.h"

class KV_SaveGroup;

/// One rank. The numbers of pulls count everything that the player has ever opened, not only since the rank began.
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
    struct Step {  // a reward: its rank, from 0, and its number, 1 or 2
        int rank = -1, number = 0;
        explicit operator bool() const { return rank >= 0; }
    };
    /// pullsKey: the key under which the pulls are saved; firstRank: the number that is saved for the lowest rank.
    RankLadder(const std::vector<DropRank>& ranks, std::string pullsKey, int firstRank) : ranks(&ranks), pullsKey(std::move(pullsKey)), firstRank(firstRank) {}

    void FindMistakes(Mistakes&, std::string_view field) const;  // field: the name of the owner's list of ranks
    void Load(KV_SaveGroup&);
    int Rank() const { return rank; }
    int Count() const { return int(ranks->size()); }
    const DropRank& At(int of) const { return (*ranks)[std::size_t(std::clamp(of, 0, Count() - 1))]; }
    int Pulls() const { return pulls; }
    float Progress(int of) const;       // through a rank: 0 when it begins, 1 when enough was opened for the next
    std::string GetCount() const;       // "58/60": pulls made, and needed for the next rank
    const DropChance& ChanceOf(int of) const;
    int FirstWith(Rarity) const;        // the lowest rank that can give the rarity; 0 if none does

    void CountPull();
    bool Rise();                        // goes to the next rank if enough was opened; by one rank at a time
    void RankUp();

    bool IsReached(Step) const;         // enough was opened for the reward, collected or not
    bool CanCollect(Step step) const;
    std::vector<Step> FindRewards() const;  // all that wait to be collected
    Step FindReward() const;            // the first of them, or an empty Step
    const Reward& GetReward(Step) const;
    bool Collect(Step, Vector3 position);  // lets drops fly from the position, if there is one; false if it can't be collected

private:
    const std::vector<DropRank>* ranks;
    std::string pullsKey;
    int firstRank = 0, rank = 0, pulls = 0;
    std::vector<std::string> collected;
    Ref<KV_SaveGroup> save;
};
