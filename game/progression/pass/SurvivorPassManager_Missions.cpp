// The season pass's missions of a day: drawn, counted, claimed, and drawn anew.
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/time/Period.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SP_MissionsTracker.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/save/KV_SaveGroup.h"

/// Shorter for owners of the premium pass, since they have paid for a part of each day's missions.
Period SurvivorPassManager::GetDay() const { return {*save, "StartDailyMissions", PremiumPass() ? Day::PaidFor : Day::Own}; }
// The period is built anew at each call, so when the player buys the premium pass in the middle of
// a day, the time left shrinks at once.
TimeSpan SurvivorPassManager::TimeLeftEndMission() const { return GetDay().GetLeft(); }
SP_MissionState SurvivorPassManager::GetMissionState(const SP_MissionSave& record) const { return missionsTracker->GetMissionState(record); }

// ---- the day

void SurvivorPassManager::CreateNewDailyMissions() {
    dailyMissions.clear();
    for (auto& mission : missions->GetRandomMissions(amountFreeMissions, amountPremiumMissions))
        dailyMissions.push_back(std::make_shared<SP_MissionSave>(missions->GetIndexMission(mission), mission->MissionType(), 0.f));
    GetDay().Begin();
    save->Set("OpenedToday", openedToday = false);
    SaveMissions();
}

/// A mission that no longer exists is dropped.
void SurvivorPassManager::LoadMissions() {
    dailyMissions = save->Get<Records>("Missions");
    // The null check stands first because the second test dereferences the record. If nothing
    // survives, the next line draws a new set even though the day is not over.
    std::erase_if(dailyMissions, [&](auto& record) { return !record || !missions->GetMissionByMissionSave(*record); });
    if (dailyMissions.empty() || GetDay().IsOver()) CreateNewDailyMissions();
}

void SurvivorPassManager::UpdateNewDay() {
    if (initialized && GetDay().IsOver()) ConfigureNewDay();
}

void SurvivorPassManager::ConfigureNewDay() {
    FlushMissionProgress();
    // The tracker holds raw pointers to the records, so it must let go of them before
    // CreateNewDailyMissions clears the list and may free them.
    StopTracking();
    CreateNewDailyMissions();
    RefreshMissionTracking();
    // Raised last, so listeners find the new missions already saved and tracked.
    OnNewDay.Raise();
}

// ---- counting

bool SurvivorPassManager::Counts(const SP_MissionSave& record) const {
    return GetMissionState(record) == SP_MissionState::Available && (record.MissionType == SP_MissionType::Free || PremiumPass());
}

// Hooks two callbacks to each mission that still counts: one adds progress to its record, the
// other only marks the list dirty and leaves the saving to FlushMissionProgress.
void SurvivorPassManager::TrackerMissions() {
    for (auto& record : dailyMissions) {
        if (!Counts(*record)) continue;
        auto requirement = missions->GetMissionByMissionSave(*record)->MissionRequirement();
        missionsTracker->TrackMission(requirement, record.get(), &SP_MissionSave::AddProgress);
        missionsTracker->TrackMission(requirement, this, &SurvivorPassManager::OnTrackMission);
    }
}

void SurvivorPassManager::StopTracking() { missionsTracker->ClearMissionTrackers(); }

// Clearing first keeps a mission from being tracked twice and counting double. Missions that have
// become Ready fall out here, since Counts refuses them.
void SurvivorPassManager::RefreshMissionTracking() {
    StopTracking();
    TrackerMissions();
}

void SurvivorPassManager::FlushMissionProgress() {
    if (!missionsProgressDirty) return;
    SaveMissions();
    RefreshMissionTracking();
}

void SurvivorPassManager::SaveMissions() {
    // Cleared by every save, so a later flush returns at once unless there has been new progress.
    // CollectMissionPoints therefore has to refresh the tracking itself.
    missionsProgressDirty = false;
    save->Set("Missions", dailyMissions);
}

// ---- claiming

Saved<SP_MissionSave> SurvivorPassManager::GetMissionSaveByMission(const Ref<SP_Mission>& mission) const {
    int index = missions->GetIndexMission(mission);
    auto found = std::ranges::find_if(dailyMissions, [&](auto& record) { return record->Index == index && record->MissionType == mission->MissionType(); });
    return found == dailyMissions.end() ? nullptr : *found;
}

void SurvivorPassManager::CollectMissionPoints(const Ref<SP_Mission>& mission) {
    auto record = GetMissionSaveByMission(mission);
    if (!record || GetMissionState(*record) != SP_MissionState::Ready) return;
    // Marked and saved before the points are paid, so listeners to the events below find the
    // mission already claimed.
    record->Claimed = true;
    SaveMissions();
    RefreshMissionTracking();
    EarnPoints(mission->PassMissionRewardPoints());
    OnClaimMission.Raise(mission);
    mission->OnClaim.Raise();
    KV_AudioHelper::Play(SFX_ClaimDailyMission);
}
