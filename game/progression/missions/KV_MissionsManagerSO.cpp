#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "engine/data/Registry.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "game/core/time/Period.h"
#include "game/progression/Gate.h"
#include "game/progression/Milestone.h"
#include "game/progression/missions/KV_MissionRequirementSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include <set>

REGISTER(KV_MissionsManagerSO);

static constexpr const char* saveVersion = "0.0.2";

void KV_MissionsManagerSO::OnEnable() {
    versionUpdated = initialized = false;
    missionProgresses.clear();
}
void KV_MissionsManagerSO::OnDisable() { missionProgresses.clear(); }

/// Why a mission can't be done yet in a player's first set, or nothing. Its goAction names the tab that must be open.
static std::string JudgeWay(const KV_MissionSO& mission, const Milestone& at) {
    for (auto& call : mission.goAction.calls) {
        auto* tab = Statics<Content>().Find<TabData>(call.Describe().substr(1));  // "@MapTab"
        if (auto why = tab ? at.Judge(*tab) : ""; !why.empty()) return why;
    }
    return "";
}

void KV_MissionsManagerSO::FindMistakes(Mistakes& mistakes) const {
    Milestone start = Milestone::AtLevel(levelUnlock.GetValue());
    for (std::size_t i = 0; i < missions.size(); ++i)
        if (auto why = missions[i] ? JudgeWay(*missions[i], start) : ""; !why.empty())
            mistakes.Add(fmt::format("missions/{}", i), fmt::format("\"@{}\" is asked for from level {} on, but {}", missions[i]->name, start.level, why));
    std::set<std::string> ids;
    for (auto& mission : missions)
        if (mission && !ids.insert(mission->missionID).second) mistakes.Add("missions", "two of them have the missionID \"" + mission->missionID + "\"");
    if (!std::ranges::is_sorted(missionAccumulations, {}, &KV_MissionAccumulation::Counter))
        mistakes.Add("missionAccumulations", "the lowest Counter comes first");
}

// ---- beginning

void KV_MissionsManagerSO::Initialize() {
    if (initialized) return;
    versionUpdated |= UpdateVersion();
    bool hasBegun = Day() > 0;  // in an older version, whose missions opened at a lower level
    if (hasBegun || Gate{.level = levelUnlock}.Await({this, &KV_MissionsManagerSO::OnChangeLevel})) return Begin();
    SetIfSet(canOpenAutomatically, false);
}

/// Converts the save of an older version. True if there was one: then a new set replaces the saved one.
bool KV_MissionsManagerSO::UpdateVersion() {
    if (save->Get("Version", "") == saveVersion) return false;
    if (save->HasKey("DailyClaimed")) {
        save->Set("TotalClaimed", save->Get("DailyClaimed", 0));
        save->DeleteKey("DailyClaimed");
    }
    if (save->HasKey("LastDailyMission")) {
        save->Set("StartDateMissions", save->Get("LastDailyMission", ""));
        save->DeleteKey("LastDailyMission");
    }
    save->Set("Version", saveVersion);
    return true;
}

void KV_MissionsManagerSO::OnChangeLevel() {
    if (initialized || !Gate{.level = levelUnlock}.Await({this, &KV_MissionsManagerSO::OnChangeLevel})) return;
    Begin();
    if (openTabOnUnlock) tab->RequestOpen();
}

void KV_MissionsManagerSO::Begin() {
    if (!LoadMissions()) NewMissions();
    KV_AlertManager::OnAsk().Register(this, &KV_MissionsManagerSO::CallPlayer);
    SetIfSet(canOpenAutomatically, HasDailyMissionInProgress());
    initialized = true;
    OnInitialize.Raise();
}

/// Loads the saved set. False if there is none, or its time is over.
bool KV_MissionsManagerSO::LoadMissions() {
    auto known = save->Get<Records>("Missions");
    std::erase(known, nullptr);
    if (versionUpdated || known.empty()) return false;
    missionProgresses = std::move(known);
    if (GetPeriod().IsOver()) return false;
    if (Day() == 0) save->Set("CurrentDay", 1);
    missionProgresses = MakeRecords(missionProgresses);
    save->Set("Missions", missionProgresses);
    missionAccumulation = save->Get("MissionAccumulation", 0);
    missionAccumulationClaimed = save->Get<std::vector<int>>("MissionAccumulationClaimed");
    return true;
}

/// A record for each mission: the known one, or a new one. Records of missions that no longer exist are dropped.
KV_MissionsManagerSO::Records KV_MissionsManagerSO::MakeRecords(const Records& known) {
    Records made;
    for (auto& mission : missions) {
        auto record = std::ranges::find(known, mission->missionID, &KV_MissionProgress::MissionID);
        bool isNew = record == known.end();
        made.push_back(isNew ? std::make_shared<KV_MissionProgress>(*mission) : *record);
        made.back()->OnMissionProgress.Register(this, &KV_MissionsManagerSO::OnMissionProgress);
        made.back()->OnMissionComplete.Register(this, &KV_MissionsManagerSO::OnMissionComplete);
        made.back()->Initialize(mission);
        if (isNew) mission->requirement->OnCreateMission();
    }
    return made;
}

// ---- the next set

Period KV_MissionsManagerSO::GetPeriod() const { return {*save, "StartDateMissions", timetableReset.GetTimeSpan()}; }
TimeSpan KV_MissionsManagerSO::GetTimeLeft() const { return GetPeriod().GetLeft(); }
int KV_MissionsManagerSO::Day() const { return save->Get("CurrentDay", 0); }

void KV_MissionsManagerSO::UpdateMissions() {
    if (initialized && GetPeriod().IsOver()) NewMissions();
}

void KV_MissionsManagerSO::NewMissions() {
    save->Set("TotalCompleted", TotalMissionCompleted());
    save->Set("MissionAccumulation", missionAccumulation = 0);
    save->Set("MissionAccumulationClaimed", missionAccumulationClaimed = {});
    GetPeriod().Begin();
    for (auto& old : missionProgresses) old->Unload();
    missionProgresses.clear();
    missionProgresses = MakeRecords({});
    save->Set("CurrentDay", Day() + 1);
    save->Set("Missions", missionProgresses);
    OnNewDay.Raise();
    SetIfSet(canOpenAutomatically, true);
}

// ---- the missions' records

/// Writes nothing to the disk now: the save group holds the same record objects, and saves them with the next change.
void KV_MissionsManagerSO::OnMissionProgress(const Ref<KV_MissionProgress>& record) {
    save->Set("Missions", missionProgresses, false);
    OnAnyMissionProgress.Raise(record);
}

void KV_MissionsManagerSO::OnMissionComplete(const Ref<KV_MissionProgress>& record) {
    save->Set("Missions", missionProgresses);
    OnAnyMissionComplete.Raise(record);
}

/// The path of a mission's red dot. "/Free/" marks it as a gift: only easy missions cost neither a coupon nor a video.
std::string KV_MissionsManagerSO::GetAlert(const KV_MissionProgress& record) const {
    bool isFree = record.GetMission() && record.GetMission()->MissionType == KV_MissionType::Easy;
    return alert + (isFree ? "/Free/" : "/") + record.MissionID;
}

void KV_MissionsManagerSO::CallPlayer(const Mark& mark) {
    mark(alert, 1, GetPeriod().GetStart().ticks);  // a new set
    for (auto& record : missionProgresses) mark(GetAlert(*record), record->GetStatus() == KV_MissionStatus::Completed);
    mark(alert + "/Accumulation", CheckRewardAccumulationToCollect());
}

Ref<KV_MissionSO> KV_MissionsManagerSO::GetMissionByID(std::string_view id) const {
    auto found = std::ranges::find_if(missions, [&](auto& mission) { return mission->missionID == id; });
    return found == missions.end() ? nullptr : *found;
}

int KV_MissionsManagerSO::AmountClaimed(const Ref<const KV_MissionSO>& except) const {
    return int(std::ranges::count_if(missionProgresses, [&](auto& record) { return record->IsClaimed && !(except && record->GetMission() == except); }));
}

int KV_MissionsManagerSO::TotalMissionCompleted() const { return save->Get("TotalCompleted", 0) + AmountClaimed(); }

bool KV_MissionsManagerSO::AllMissionsCompleteds(const Ref<const KV_MissionSO>& except) const {
    return std::ranges::none_of(missionProgresses, [&](auto& record) {
        return record->GetStatus() == KV_MissionStatus::InProgress && !(except && record->GetMission() == except);
    });
}

int KV_MissionsManagerSO::GetAmountMissionCompleteds() const {
    return int(std::ranges::count(missionProgresses, KV_MissionStatus::Completed, &KV_MissionProgress::GetStatus));
}
