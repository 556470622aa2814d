/*
 * Adds up what a requirement reports and derives the mission's status from it. Initialize must
 * come first, as AddProgress and CheckCompleteMission use the mission.
 */
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/progression/missions/KV_MissionRequirementSO.h"
#include "game/progression/missions/KV_MissionSO.h"

KV_MissionProgress::KV_MissionProgress(const KV_MissionSO& of) : MissionID(of.missionID) {}

float KV_MissionProgress::GetMeasure() const { return mission && mission->MissionType == KV_MissionType::Custom ? mission->GetCustomProgress() : Progress; }

KV_MissionStatus KV_MissionProgress::GetStatus() const {
    if (IsClaimed) return KV_MissionStatus::Claimed;
    return mission && GetMeasure() >= mission->GetCounter() ? KV_MissionStatus::Completed : KV_MissionStatus::InProgress;
}

void KV_MissionProgress::Initialize(const Ref<KV_MissionSO>& of) {
    mission = of;
    // Registers before the requirement is initialized, because an exhausted requirement reports
    // its large amount right inside that call.
    mission->requirement->OnTrack.Register(this, &KV_MissionProgress::AddProgress);
    mission->requirement->Initialize();
}

void KV_MissionProgress::Unload() {
    if (mission) mission->requirement->OnTrack.Unregister(this, &KV_MissionProgress::AddProgress);
}

void KV_MissionProgress::AddProgress(float amount) {
    KV_MissionStatus status = GetStatus();
    // A completed mission normally ignores further reports. One that counts on still takes them,
    // and so may raise OnMissionComplete again; a claimed one takes none.
    if (status != KV_MissionStatus::InProgress && !(status == KV_MissionStatus::Completed && mission->CountsOn())) return;
    Progress += amount;
    OnMissionProgress.Raise(this);
    CheckCompleteMission();
}

void KV_MissionProgress::CheckCompleteMission() {
    if (GetMeasure() >= mission->GetCounter()) OnMissionComplete.Raise(this);
}

void KV_MissionProgress::ClaimReward() {
    // Set before the event, so listeners already find the status Claimed.
    IsClaimed = true;
    OnClaimReward.Raise(this);
}
