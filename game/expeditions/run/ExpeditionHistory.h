// What is remembered of the expeditions that came home: how many of each danger, where to, who went, what they found, and the
// last twenty of them. Each place that was visited has one gift to give.
#pragma once
#include "game/camp/CampShared.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/expeditions/run/Expedition.h"

/// An expedition that came home.
struct ExpeditionCompletedHistoric {
    ExpeditionPlace Place{};
    ExpeditionRank Rank{};
    int Requirement = 0, Reward = 0, Leader = 0;
    std::vector<int> IndexAllies;
    GatherScreenData Brought;  // nothing: an older game didn't write it down

    const ::ExpeditionReward* ExpeditionReward() const;  // none when there is no such reward any more
    Ref<::HeroData> HeroData() const;
    FIELDS(ExpeditionCompletedHistoric, NoBase, Place, Rank, Requirement, Reward, Leader, IndexAllies, Brought)
};

class ExpeditionHistory {
public:
    static constexpr std::size_t most = 20;
    // Each in the order in which its keys first came.
    KV_Dictionary<ExpeditionRank, int> CompletedsByDanger;  // has all ranks
    KV_Dictionary<ExpeditionPlace, int> LocationsHistoric;
    KV_Dictionary<int, int> WorkersHistoric, LeaderHistoric;
    ExpeditionResourcesHistoric ResourcesHistoric;
    std::vector<ExpeditionCompletedHistoric> ExpeditionCompletedHistorics;  // the oldest first
    std::vector<ExpeditionPlace> CollectedLocationReward;                   // those that gave their gift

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
