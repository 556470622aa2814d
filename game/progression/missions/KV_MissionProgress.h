// How far the player is with one mission of a set that runs: reached, and claimed. The set owns it and saves it; a new set has
// new ones.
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
    float GetMeasure() const;  // of what its mission counts
    const Ref<KV_MissionSO>& GetMission() const { return mission; }

    void Initialize(const Ref<KV_MissionSO>&);  // it hears what the mission asks for from now on
    void Unload();
    void AddProgress(float amount);
    void CheckCompleteMission();
    void ClaimReward();

    FIELDS(KV_MissionProgress, NoBase, MissionID, Progress, IsClaimed)

private:
    Ref<KV_MissionSO> mission;
};
