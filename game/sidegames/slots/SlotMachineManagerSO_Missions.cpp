#include "game/core/library/Utility.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/progression/missions/KV_MissionRequirementSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineAnalytics.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"

SM_MissionSO* SlotMachineManagerSO::GetMission(const KV_MissionProgress& progress) const {
    auto found = std::ranges::find_if(missions, [&](auto& mission) { return mission && mission->missionID == progress.MissionID; });
    return found == missions.end() ? nullptr : found->Get();
}

/// Missions that no longer exist are dropped.
void SlotMachineManagerSO::LoadMissions() {
    progresses = save->Get<Missions>("Missions");
    std::erase_if(progresses, [this](auto& progress) { return !progress || !GetMission(*progress); });
    for (auto& progress : progresses) Follow(progress);
    OnChange.Raise();
}

/// Draws the day's missions, and resets what is counted per day.
void SlotMachineManagerSO::NewMissions() {
    UnloadMissions();
    pityCount = rvUsed = 0;
    for (auto& mission : Utility::RandomElements(missions, amountMissionsPerDay)) {
        progresses.push_back(std::make_shared<KV_MissionProgress>(*mission));
        Follow(progresses.back());
        mission->requirement->OnCreateMission();
    }
    SlotMachineAnalytics::OnMissionRefresh(*this);
}

void SlotMachineManagerSO::Follow(const Saved<KV_MissionProgress>& progress) {
    progress->Initialize(Ref<KV_MissionSO>(GetMission(*progress)));
    progress->OnMissionProgress.Register(this, [this] { save->Set("Missions", progresses); OnChange.Raise(); });
}

void SlotMachineManagerSO::UnloadMissions() {
    for (auto& progress : progresses) progress->Unload();
    progresses.clear();
}

void SlotMachineManagerSO::Claim(KV_MissionProgress& progress) {
    auto* mission = GetMission(progress);
    if (!mission || progress.GetStatus() != KV_MissionStatus::Completed) return;
    progress.ClaimReward();
    GrantToken(mission->amountTokenReward, "mission_" + mission->missionID);
}

int SlotMachineManagerSO::CountDone() const {
    return int(std::ranges::count_if(progresses, [](auto& progress) { return progress->GetStatus() == KV_MissionStatus::Completed; }));
}
