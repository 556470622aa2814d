/*
 * Shows one mission record and gives its button the job that fits the status. The record's events
 * lead to UpdateVisual, which redraws the progress, the place in the list and the button; a change
 * in coupons or videos redraws the button alone. The status is read from the record each time, so
 * a late event or tap acts on the present state.
 */
#include "game/progression/missions/UIPanelMission.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIPanelMission);

// Easy missions are free to claim and all other types cost something. This decides both whether
// the price is watched and how the claim button looks.
bool UIPanelMission::IsRV() const { return missionProgress->GetMission()->MissionType != KV_MissionType::Easy; }
KV_MissionStatus UIPanelMission::GetStatus() const { return missionProgress->GetStatus(); }

void UIPanelMission::Setup(const Ref<KV_MissionsManagerSO>& manager, const Ref<KV_MissionProgress>& record) {
    missionManager = manager;
    missionProgress = record;
    const Reward& reward = missionManager->GetReward(*record->GetMission());
    missionText->SetText(record->GetMission()->GetMissionText());
    missionRewardText->SetText(reward.GetAmountText());
    iconReward->SetIcon(reward.GetIcon());
    for (auto* event : {&record->OnClaimReward, &record->OnMissionProgress, &record->OnMissionComplete}) event->Register(this, &UIPanelMission::UpdateVisual);
    if (IsRV()) CouponOrVideo::Watch({this, &UIPanelMission::UpdateButtonVisual});
    UpdateVisual();
}

// ---- its place in the list, whose first entry is a heading

void UIPanelMission::RefreshPosition() {
    KV_MissionStatus status = GetStatus();
    if (status == KV_MissionStatus::Claimed) GetObject().MoveToFront();
    else if (status == KV_MissionStatus::Completed) GetObject().SetSiblingIndex(1);
    else if (missionProgress->GetMeasure() > 0) GetObject().SetSiblingIndex(missionManager->GetAmountMissionCompleteds() + 1);
}

// ---- how it looks

void UIPanelMission::UpdateVisual() {
    KV_MissionStatus status = GetStatus();
    UpdateProgress();
    progressFill->SetPictureSurface(status == KV_MissionStatus::InProgress ? progressBar : completedBar);
    // A row in progress keeps its place while it advances; it is sorted when UIMissions::OnOpen
    // runs.
    if (status != KV_MissionStatus::InProgress) RefreshPosition();
    bool leadsThere = status == KV_MissionStatus::InProgress && !missionProgress->GetMission()->goAction.IsEmpty();
    // An unfinished mission has a button only if it has somewhere to lead, and a claimed one has
    // none.
    buttonClaim->SetActive(status == KV_MissionStatus::Completed || leadsThere);
    panelClaimed->SetActive(status == KV_MissionStatus::Claimed);
    UpdateButtonVisual();
}

void UIPanelMission::UpdateProgress() {
    float measure = missionProgress->GetMeasure(), most = missionProgress->GetMission()->GetCounter();
    bool isClaimed = missionProgress->IsClaimed;
    // The number is capped for display: 12 of 10 reads as 10/10. A mission without a positive goal
    // shows no numbers.
    missionProgressText->SetText(isClaimed ? completedText.Get() : most > 0 ? NumberText(std::min(measure, most)) + "/" + NumberText(most) : "");
    // Without a goal to divide by, the bar is either empty or full: the comparison turns into 0 or
    // 1.
    progressFill->SetFill(isClaimed ? 1 : most > 0 ? measure / most : missionProgress->Progress > 0);
}

void UIPanelMission::UpdateButtonVisual() {
    KV_MissionStatus status = GetStatus();
    alert->SetActive(status == KV_MissionStatus::Completed);
    panel->SetSurface(status == KV_MissionStatus::Completed ? panelCompleted : panelNormal);
    // Both ways set colour, title and click handler, so nothing of the button's other job stays
    // behind when the status changes.
    if (status == KV_MissionStatus::Completed) return ShowWayToClaim();
    buttonClaim->SetButtonColor(KV_SkeletalButton::ButtonColor::Blue);
    buttonClaim->UpdateTitleText(goText.Get());
    buttonClaim->SetupOnClick([this] { OnClickGo(); });
}

/// Shows on the button what the claim costs: nothing, a coupon or a video. Custom missions take no coupons.
void UIPanelMission::ShowWayToClaim() {
    using enum KV_SkeletalButton::ButtonColor;
    static constexpr struct { KV_SkeletalButton::ButtonColor colour; const char* icon; } looks[] = {
        {Blue, "CouponBig"}, {Pink, "RV"}, {Grey, "RVGrey"}, {Grey, "RVGrey"}, {Yellow, "crown"}};  // in the order of CouponOrVideo::Offer
    // The offer's number is the index, so a new value of Offer needs its own entry at the same
    // place in the table. Offer 1, for example, gives the pink button with the RV icon.
    auto& look = looks[int(missionManager->GetPrice(*missionProgress->GetMission()).GetOffer())];
    // A free mission ignores the table: its button is green and has no icon.
    buttonClaim->SetButtonColor(IsRV() ? look.colour : Green);
    buttonClaim->UpdateTitleText(IsRV() ? GameBoxHelper::CreateTextWithEmoji(look.icon, claimText.Get()) : claimText.Get());
    buttonClaim->SetupOnClick([this] { OnClickClaim(); });
}

void UIPanelMission::OnClickGo() { missionProgress->GetMission()->Go(); }

void UIPanelMission::OnClickClaim() {
    // The status is checked again at the tap, so a tap on a mission that is no longer waiting to
    // be claimed does nothing.
    if (GetStatus() != KV_MissionStatus::Completed) return;
    GameBoxHelper::StartVibration(vibrationFeedback);
    missionManager->CollectMissionReward(missionProgress, iconReward->GetObject().GetPosition());
}
