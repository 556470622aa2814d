#include "game/progression/pass/UITabMission.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/pass/UIPassMission.h"

REGISTER(UITabMission);

void UITabMission::OnCreate() {
    for (auto* event : {&survivorPassManager->OnNewDay, &survivorPassManager->OnNewSeasson}) event->Register(this, &UITabMission::Build);
    Build();
}

void UITabMission::Build() {
    for (auto& old : content->GetChildren()) Destroy(*old);
    for (auto& record : survivorPassManager->DailyMissions())
        templateMission->Instantiate(content.Get()).Get<UIPassMission>()->Setup(missions->GetMissionByMissionSave(*record), record);
}

void UITabMission::OnEnable() { scrollView->ScrollToTop(); }

void UITabMission::OnFrame() {
    cont += Time::UnscaledDelta();
    if (cont <= 0.5f) return;
    cont = 0;
    survivorMissionsPassEndText->SetText(LOC_MissionsEnd.Get(GameBoxHelper::TimeText(std::max(survivorPassManager->TimeLeftEndMission(), TimeSpan()))));
}
