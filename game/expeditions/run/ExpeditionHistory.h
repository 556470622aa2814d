// The saved history of all past expeditions: how many there were of each danger, their cities, leaders, allies and finds, and
// details of the last twenty. It also knows whose gift was taken: each city that was visited has one for the player.
#pragma once
#include "game/camp/CampShared.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/expeditions/run/Expedition.h"

/// A past expedition.
struct ExpeditionCompletedHistoric {
    ExpeditionPlace Place{};
    ExpeditionRank Rank{};
    int Requirement = 0, Reward = 0, Leader = 0;
    std::vector<int> IndexAllies;
    GatherScreenData Brought;  // what it brought; empty in a save of an older version of the game

    const ::ExpeditionReward* ExpeditionReward() const;  // null if that reward no longer exists
    Ref<::HeroData> HeroData() const;
    FIELDS(ExpeditionCompletedHistoric, NoBase, Place, Rank, Requirement, Reward, Leader, IndexAllies, Brought)
};

class ExpeditionHistory {
public:
    static constexpr std::size_t most = 20;
    // Numbers of expeditions. Keys stand in the order in which they were first added.
    KV_Dictionary<ExpeditionRank, int> CompletedsByDanger;  // has an entry for each rank
    KV_Dictionary<ExpeditionPlace, int> LocationsHistoric;
    KV_Dictionary<int, int> WorkersHistoric, LeaderHistoric;
    ExpeditionResourcesHistoric ResourcesHistoric;
    std::vector<ExpeditionCompletedHistoric> ExpeditionCompletedHistorics;  // the last twenty, the oldest first
    std::vector<ExpeditionPlace> CollectedLocationReward;                   // places whose gift was taken

    void Load(const Ref<KV_SaveGroup>&);
    void Record(const Expedition&, const Expedition::Found& resources, float supplies);

    int GetCompletedsByRank(ExpeditionRank rank) const { return CompletedsByDanger.Get(rank); }
    int GetTotal() const;
    int GetPlacesSeen() const;
    bool HasGift(ExpeditionPlace) const;
    bool HasAnyGift() const;
    void TakeGift(ExpeditionPlace);

private:
    void LoadCompleteds();
    void AddResources(const Expedition::Found&, float supplies);
    void Save();

    Ref<KV_SaveGroup> save;
};
