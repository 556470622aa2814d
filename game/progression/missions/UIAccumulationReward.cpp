/*
 * Shows one step of the reward ladder and passes a tap on it to the missions manager. Setup binds
 * the object to a step by its counter and registers UpdateVisual for the events that can change
 * its look. The status is not stored here: UpdateVisual and Claim both ask the manager for it,
 * with the counter as the key.
 */
#include "game/progression/missions/UIAccumulationReward.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIAccumulationReward);

void UIAccumulationReward::Setup(const Ref<KV_MissionsManagerSO>& manager, int counter) {
    missionsManager = manager;
    accumulation = counter;
    auto step = missionsManager->GetMissionAccumulation(counter);
    icon->SetIcon(step.Reward.GetIcon());
    amountText->SetText(step.Reward.GetAmountText());
    button->onClick.Register(this, &UIAccumulationReward::Claim);
    missionsManager->OnAnyMissionClaimed.Register(this, &UIAccumulationReward::UpdateVisual);
    missionsManager->OnAnyAccumulationRewardClaimed.Register(this, &UIAccumulationReward::UpdateVisual);
    CouponOrVideo::Watch({this, &UIAccumulationReward::UpdateVisual});
    UpdateVisual();
}

void UIAccumulationReward::UpdateVisual() {
    KV_MissionStatus status = missionsManager->GetAccumulationStatus(accumulation);
    alert->SetActive(status == KV_MissionStatus::Completed);
    check->SetActive(status == KV_MissionStatus::Claimed);
    bool showsPrice = status == KV_MissionStatus::Completed && IsPaid();  // without the price it would look like a gift
    // GetPriceOfStep takes no counter, so the paid steps share one price. It is asked here just
    // for a completed step that costs something.
    bool takesCoupon = showsPrice && missionsManager->GetPriceOfStep().GetOffer() == CouponOrVideo::Offer::Coupons;
    accumulationText->SetText(!showsPrice ? std::to_string(accumulation) : takesCoupon ? "<sprite name=Coupon>" : "<sprite name=RV>");
    bool isNext = missionsManager->IsNextMissionAccumulation(accumulation);
    // Completed and claimed steps share a surface; the alert and the check tell them apart.
    panel->SetSurface(status != KV_MissionStatus::InProgress ? panelCompleted : isNext ? panelNext : panelInProgress);
}

bool UIAccumulationReward::IsPaid() const { return missionsManager->GetMissionAccumulation(accumulation).RV; }

/// Takes the reward, or says what is missing: more claimed missions, or a coupon or video to pay for it.
void UIAccumulationReward::Claim() {
    KV_MissionStatus status = missionsManager->GetAccumulationStatus(accumulation);
    // The toast names the claims still to go: a step at 10 with 7 counted says 3.
    if (status == KV_MissionStatus::InProgress)
        return UIWarnings::ShowWarn("missions.LadderAfter"_text.Get(accumulation - missionsManager->MissionAccumulation()));
    if (status != KV_MissionStatus::Completed) return;
    // Only tests the price and takes nothing yet. A free step gets past whatever the state of
    // coupons and videos.
    if (CouponOrVideo price = missionsManager->GetPriceOfStep(); IsPaid() && !price.CanTake()) return price.SayWhyNot();
    missionsManager->CollectMissionAcumulation(accumulation, panel->GetObject().GetPosition());
    GameBoxHelper::StartVibration(vibrationFeedback);
}
