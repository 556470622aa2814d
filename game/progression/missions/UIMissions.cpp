/*
 * Builds the rows of missions and the steps of the ladder from templates, and keeps the counts,
 * the bar and the reset time up to date. OnTabStart registers for the manager's events and then
 * tries Initialize at once, so the page fills whether the manager is ready before or after it. A
 * new day destroys the objects and builds them again from the new records. The flag initialized
 * says whether the objects exist.
 */
#include "game/progression/missions/UIMissions.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/missions/UIAccumulationReward.h"
#include "game/progression/missions/UIPanelMission.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(UIMissions);

void UIMissions::OnTabStart() {
    missionsManager->OnAnyMissionClaimed.Register(this, &UIMissions::UpdateOnClaim);
    missionsManager->OnInitialize.Register(this, &UIMissions::Initialize);
    missionsManager->OnNewDay.Register(this, &UIMissions::OnNewDay);
    Initialize();
}

void UIMissions::Initialize() {
    // The order of the two tests matters: the flag is set only once the manager is ready, so a
    // call that comes too early leaves it false and OnInitialize can try again.
    if (!missionsManager->Initialized() || std::exchange(initialized, true)) return;
    for (auto& record : missionsManager->MissionProgresses()) {
        panelMissions.push_back(templateMission->Instantiate(contentMissions.Get()).Get<UIPanelMission>());
        panelMissions.back()->Setup(missionsManager, record.get());
    }
    for (auto& step : missionsManager->missionAccumulations) {
        uiAccumulations.push_back(templateAccumulation->Instantiate(contentAccumulation.Get()).Get<UIAccumulationReward>());
        uiAccumulations.back()->Setup(missionsManager, step.Counter);
    }
    UpdateOnClaim();
    ShowTime();
}

void UIMissions::OnNewDay() {
    // If nothing was built yet there is nothing to replace. Clearing the flag is what lets
    // Initialize build a second time.
    if (!std::exchange(initialized, false)) return;
    for (auto& panel : panelMissions) Destroy(panel->GetObject());
    for (auto& step : uiAccumulations) Destroy(step->GetObject());
    panelMissions.clear();
    uiAccumulations.clear();
    Initialize();
    // The new rows stand in the manager's order, so they are sorted here without waiting for the
    // next opening.
    OnOpen();
}

/// Sorts the list: missions to claim come first, then those begun, claimed ones last.
void UIMissions::OnOpen() {
    // RefreshPosition puts completed rows at the top and begun rows behind them by their count, so
    // the completed ones must be in place before the begun ones are handled.
    for (auto status : {KV_MissionStatus::Claimed, KV_MissionStatus::Completed, KV_MissionStatus::InProgress})
        for (auto& panel : panelMissions)
            if (panel->GetStatus() == status) panel->RefreshPosition();
}

/// Removes the red dot of a new set, which the player has now seen. Missions to claim keep their own dots.
void UIMissions::OnClose() { KV_AlertManager::RemoveAlert(missionsManager->alert); }

void UIMissions::ScrollToTop() { scrollRect->ScrollToTop(); }

void UIMissions::OnFrame() {
    if (IsOpen() && cont.IsDue()) ShowTime();
}

void UIMissions::ShowTime() {
    cont.Restart();
    // The time left can run below zero before the new set arrives; the text then stays at zero.
    resetText->SetText(resetLocalized.Get(GameBoxHelper::TimeText(std::max(missionsManager->GetTimeLeft(), TimeSpan()))));
}

void UIMissions::UpdateOnClaim() {
    int claimed = missionsManager->CurrentClaimed(), ever = missionsManager->TotalMissionCompleted(), all = int(missionsManager->MissionProgresses().size());
    // Equal numbers mean that no mission was claimed before this set, so a total would only repeat
    // the count.
    if (ever == claimed) dailyMissionProgression->SetLocalized(LOC_FirstOnes, claimed, all);
    else dailyMissionProgression->SetLocalized(totalMissionsLocalized, ever, claimed, all);
    accumulationText->SetText(std::to_string(missionsManager->MissionAccumulation()));
    progressBar->SetFill(GetLadderFill());
}

/// Each step has an equal share of the bar, which fills while the claims go from the previous step's counter to its own.
float UIMissions::GetLadderFill() const {
    auto& steps = missionsManager->missionAccumulations;
    std::size_t reached = std::size_t(missionsManager->GetAmountMissionAccumulationCompleteds());
    // Also covers an empty ladder, where 0 equals 0, and so keeps the lines below from dividing by
    // zero or reading past the last step.
    if (reached == steps.size()) return 1;
    float share = 1 / float(steps.size()), before = reached ? float(steps[reached - 1].Counter) : 0, wide = float(steps[reached].Counter) - before;
    // With counters 5, 10 and 20, one step reached and 7 claims, the share is 1/3 and the part of
    // the second step is (7 - 5) / 5 = 0.4, so the bar stands at 1.4 / 3, about 0.47. Two steps
    // with the same counter make wide 0, which must not divide.
    return share * (float(reached) + (wide > 0 ? (float(missionsManager->MissionAccumulation()) - before) / wide : 0));
}
