// The ranks through which the player rises by opening supplies or recruiting allies: each has better chances and up to two
// rewards of its own. Their owner keeps the list; this knows how far he has come.
#pragma once
#include "engine/object/Math.h"
#include "game/economy/rewards/Reward.h"
#include "game/economy/supplies/DropChance.h"

class KV_SaveGroup;

/// Counts are over the player's whole life.
struct DropRank {
    int PullsForRankUp = 0;
    bool HasFirstAccuulation = true;
    int PullsForFirstAccuulation = 0;
    Reward FirstAccumulation, SecondAccumulation;
    ::DropChance DropChance;
    FIELDS(DropRank, NoBase, PullsForRankUp, HasFirstAccuulation, PullsForFirstAccuulation, FirstAccumulation, SecondAccumulation, DropChance)
};

class DropRanks {
public:
    explicit DropRanks(const std::vector<DropRank>& list) : ranks(list) {}  // a field of the same owner
    void Load(const Ref<KV_SaveGroup>&);
    int Rank() const { return rank; }
    int AmountOpened() const { return amountOpened; }
    bool Count();  // one more; true when that raised the rank

    const DropChance& GetDropChance() const { return GetDropChance(rank); }
    const DropChance& GetDropChance(int ofRank) const;  // the nearest there is
    int GetRankUnlockRarity(Rarity) const;              // counts from 1
    /// How much of that rank is done: 0 when it begins, 1 when the next one is due.
    float GetProgress(int ofRank) const;

    // ---- rewards: number 1 and 2 of each rank
    bool IsReached(int ofRank, int number) const;  // collected or not
    bool CanCollect(int ofRank, int number) const;
    /// Once. Without a position nothing drops there. The placement is for analytics.
    bool Collect(int ofRank, int number, Vector3 position, const std::string& placement);
    struct Step {
        int rank = -1, number = 0;
        explicit operator bool() const { return rank >= 0; }
    };
    Step FindWaiting() const;
    const Reward& GetReward(Step) const;

private:
    const DropRank& At(int ofRank) const { return ranks[std::size_t(ofRank)]; }

    const std::vector<DropRank>& ranks;
    Ref<KV_SaveGroup> save;
    int rank = 0, amountOpened = 0;
    std::vector<std::string> collected;
};
