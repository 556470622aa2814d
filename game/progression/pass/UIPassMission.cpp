/*
 * Fills one mission's row and keeps it up to date. Setup stores the mission and its record, on
 * which the other methods rely without a check, and listens for progress and for the purchase of
 * the premium pass. Redraw asks the manager for the state and derives the bar, panel and button
 * from it; the button then either claims the points or leads to the mission.
 */
#include "game/progression/pass/UIPassMission.h"
#include "engine/data/Registry.h"
#include "engine/text/NumberText.h"
#include "engine/time/Tween.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIPassMission);

static constexpr int pointDrops = 5;

void UIPassMission::Setup(const Ref<SP_Mission>& of, const Saved<SP_MissionSave>& record) {
    mission = of;
    missionSave = record;
    record->OnChangeProgress.Register(this, &UIPassMission::Redraw);
    survivorPassManager->OnPurchasedPremium.Register(this, &UIPassMission::ShowLock);
    amountPassPoints->SetText(NumberText(mission->PassMissionRewardPoints()));
    missionText->SetLocalized(LOC_Missions.Get(mission->MissionRequirement()), int(mission->Goal()));
    if (mission->MissionType() == SP_MissionType::Premium) rewardPanel->SetSurface(premiumReward);
    ShowLock();
    Redraw();
}

void UIPassMission::ShowLock() {
    bool isLocked = mission->MissionType() == SP_MissionType::Premium && !survivorPassManager->PremiumPass();
    contentLock->SetActive(isLocked);
    contentMission->SetActive(!isLocked);
}

void UIPassMission::Redraw() {
    SP_MissionState state = survivorPassManager->GetMissionState(*missionSave);
    // Fractions are cut off and progress stops at the goal: 7.9 of 10 shows 7/10 and fills 0.7 of
    // the bar, 12 of 10 shows 10/10.
    int goal = int(mission->Goal()), shown = int(std::min(missionSave->Progress, mission->Goal()));
    progressionText->SetText(fmt::format("{}/{}", shown, goal));
    barFill->SetFill(float(shown) / float(std::max(1, goal)));
    barFill->SetPictureSurface(state == SP_MissionState::Available ? "emberBar" : "mossBar");
    claimed->SetActive(state == SP_MissionState::Claimed);
    alert->SetActive(state == SP_MissionState::Ready);
    panel->SetSurface(state == SP_MissionState::Claimed ? claimedPanel : state == SP_MissionState::Ready ? claimPanel : goPanel);
    ShowButton(state);
}

void UIPassMission::ShowButton(SP_MissionState state) {
    bool isReady = state == SP_MissionState::Ready;
    button->SetActive(state != SP_MissionState::Claimed);
    button->SetButtonColor(isReady ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Blue);
    button->UpdateTitleText((isReady ? LOC_Claim : LOC_Go).Get());
    // The handler keeps the state as it was drawn, so it has to be set again whenever the state
    // changes.
    button->SetupOnClick([this, isReady] { isReady ? Claim() : mission->Go(); });
}

void UIPassMission::Claim() {
    // Checked here as well as in the manager, since the drops below would otherwise be raised even
    // when no points are paid.
    if (survivorPassManager->GetMissionState(*missionSave) != SP_MissionState::Ready) return;
    survivorPassManager->CollectMissionPoints(mission);
    for (int i = 0; i < pointDrops; ++i) dropPassPoints->Raise({passPointsDrop, iconPosition->GetObject().GetPosition(), 0});
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.04f), 0.3f, Clock::Real);
    // Claiming sets a flag on the record and adds no progress, so the row is redrawn here.
    Redraw();
}
