/*
 * Fills the missions page with one row per daily mission, rebuilt from nothing whenever a new day
 * or season begins, and renews the time left until the missions end twice a second.
 */
#include "game/progression/pass/UITabMission.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/pass/UIPassMission.h"

REGISTER(UITabMission);

void UITabMission::OnCreate() {
    for (auto* event : {&survivorPassManager->OnNewDay, &survivorPassManager->OnNewSeason}) event->Register(this, &UITabMission::Build);
    Build();
}

void UITabMission::Build() {
    // Old rows go first, or the new day's missions would be added to yesterday's.
    TheWorld().DestroyChildren(*content);
    for (auto& record : survivorPassManager->DailyMissions())
        templateMission->Instantiate(content.Get()).Get<UIPassMission>()->Setup(missions->GetMissionByMissionSave(*record), record);
}

void UITabMission::OnEnable() { scrollView->ScrollToTop(); }

void UITabMission::OnFrame() {
    if (!cont.IsDue()) return;
    survivorMissionsPassEndText->SetText(LOC_MissionsEnd.Get(GameBoxHelper::TimeText(std::max(survivorPassManager->TimeLeftEndMission(), TimeSpan()))));
}
