// What expeditions of one danger may be like: how long they take, how many allies they need, whom in particular, and what they
// bring back. An expedition only holds its indexes in these lists.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Time.h"
#include "game/expeditions/types.h"

class AllyData;
class ExpeditionReward;

class ExpeditionVariable : public ConfigAsset {
public:
    ExpeditionRank Rank = ExpeditionRank::White;
    // One entry each for every kind of journey.
    std::vector<KV_Time> Time;
    std::vector<int> AlliesRequired;
    OrderedMap<int, Ref<::AllyData>> AllyData;  // who must be the first of them, by the journey's place in these lists; mostly nobody

    std::vector<Ref<ExpeditionReward>> Rewards;

    Ref<::AllyData> GetRequiredAlly(int journey) const;
    std::vector<int> GetValidRequirements() const;
    std::vector<int> GetValidRewards() const;
    void FindMistakes(Mistakes&) const;

    FIELDS(ExpeditionVariable, ConfigAsset, Rank, Time, AlliesRequired, AllyData, Rewards)

private:
    bool IsValidRequirement(std::size_t) const;
};
