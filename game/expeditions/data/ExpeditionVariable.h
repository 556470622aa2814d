// The possible expeditions of one danger: how long they take, how many allies they need, and what they bring back. An Expedition
// is drawn from these lists and keeps only its indexes in them.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Time.h"
#include "game/expeditions/types.h"

class AllyData;
class ExpeditionReward;

class ExpeditionVariable : public ConfigAsset {
public:
    ExpeditionRank Rank = ExpeditionRank::White;
    // These two lists have one entry for each kind of journey.
    std::vector<KV_Time> Time;
    std::vector<int> AlliesRequired;
    OrderedMap<int, Ref<::AllyData>> AllyData;  // the ally that must come along, by the journey's index; most need none

    std::vector<Ref<ExpeditionReward>> Rewards;

    Ref<::AllyData> GetRequiredAlly(int journey) const;
    std::vector<int> GetValidRequirements() const;
    std::vector<int> GetValidRewards() const;
    void FindMistakes(Mistakes&) const;

    FIELDS(ExpeditionVariable, ConfigAsset, Rank, Time, AlliesRequired, AllyData, Rewards)

private:
    bool IsValidRequirement(std::size_t) const;
};
