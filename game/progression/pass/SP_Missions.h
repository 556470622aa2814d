// The missions of the season pass, and the records that say how far the player is. Each day some missions are drawn from
// two pools: one for everybody, one for owners of the premium pass. Saves know a mission by its index in its pool, so
// new missions go to the end.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/CallList.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/progression/types.h"

class SP_Mission : public ConfigAsset {
public:
    SP_MissionRequirement missionRequirement = SP_MissionRequirement::KillZombies;
    SP_MissionType missionType = SP_MissionType::Free;
    float goal = 1, passMissionRewardPoints = 15;
    CallList<> actionGo;  // opens the place where the mission is done
    KV_ObserverEvent<> OnClaim;

    SP_MissionRequirement MissionRequirement() const { return missionRequirement; }
    SP_MissionType MissionType() const { return missionType; }
    float Goal() const { return goal; }
    float PassMissionRewardPoints() const { return passMissionRewardPoints; }
    void Go() { actionGo.Invoke(); }

    FIELDS(SP_Mission, ConfigAsset, missionRequirement, missionType, goal, passMissionRewardPoints, actionGo)

protected:
    void OnDisable() override { OnClaim.Reset(); }
};

/// The saved record of one of today's missions.
class SP_MissionSave : public Object {
public:
    int Index = 0;  // in the pool of its type
    SP_MissionType MissionType = SP_MissionType::Free;
    float Progress = 0;  // may pass the goal
    bool Claimed = false;
    KV_ObserverEvent<> OnChangeProgress;

    SP_MissionSave() = default;
    SP_MissionSave(int index, SP_MissionType type, float progress) : Index(index), MissionType(type), Progress(progress) {}
    void AddProgress(float progress);

    FIELDS(SP_MissionSave, NoBase, Index, MissionType, Progress, Claimed)
};

class SP_Missions : public ConfigAsset {
public:
    using Pool = std::vector<Ref<SP_Mission>>;
    Pool missionsFree, missionsPremium;

    const Pool& MissionsFree() const { return missionsFree; }
    const Pool& MissionsPremium() const { return missionsPremium; }
    Pool GetRandomMissions(int amountFree, int amountPremium) const;  // free missions come first
    Pool GetRandomMissionsFree(int amount) const;
    Pool GetRandomMissionsPremium(int amount) const;
    Ref<SP_Mission> GetMissionByMissionSave(const SP_MissionSave&) const;  // none if its pool has become shorter
    int GetIndexMission(const Ref<SP_Mission>&) const;                     // -1: it is in no pool

    FIELDS(SP_Missions, ConfigAsset, missionsFree, missionsPremium)
    void FindMistakes(Mistakes&) const;

private:
    const Pool& PoolOf(SP_MissionType type) const { return type == SP_MissionType::Premium ? missionsPremium : missionsFree; }
};
