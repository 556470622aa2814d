// The record of one mission in the running set: how far the player is, and whether he has claimed the reward. The set, a
// KV_MissionsManagerSO, owns and saves it; a new set has new records.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Ref.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/progression/types.h"

class KV_MissionSO;

class KV_MissionProgress : public Object {
public:
    std::string MissionID;
    float Progress = 0;
    bool IsClaimed = false;

    KV_ObserverEvent<Ref<KV_MissionProgress>> OnMissionProgress, OnMissionComplete, OnClaimReward;

    KV_MissionProgress() = default;
    explicit KV_MissionProgress(const KV_MissionSO&);

    KV_MissionStatus GetStatus() const;
    float GetMeasure() const;  // the progress, as the mission measures it
    const Ref<KV_MissionSO>& GetMission() const { return mission; }

    void Initialize(const Ref<KV_MissionSO>&);  // from now on it listens to the mission's requirement
    void Unload();
    void AddProgress(float amount);
    void CheckCompleteMission();
    void ClaimReward();

    FIELDS(KV_MissionProgress, NoBase, MissionID, Progress, IsClaimed)

private:
    Ref<KV_MissionSO> mission;
};
