/*
 * Shows one CouponOrVideo offer as a button and hands out its award through OnPurchase. The look
 * and the click handler are both chosen in UpdateButtons, which runs at the first frame, whenever
 * offers may have changed and after a purchase. A click goes through Take, and the paid offer
 * comes back to OnPurchaseListen.
 */
#include "game/ads/rewards/UIButtonRV.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIButtonRV);

void UIButtonRV::OnCreate() {
    if (!skeletalButton) skeletalButton = Get<KV_SkeletalButton>();
    // Coupons are reported under the shared placement "button_rv", and the detail tells which
    // video they replaced.
    offer = {.request = rewardRequest, .placement = "button_rv", .detail = std::string(RewardHelper::GetRVPlacement(rewardRequest))};
}

void UIButtonRV::OnEnable() {
    // Undoes the lock that OnPurchaseListen sets after a purchase.
    if (disableOnPurchase) skeletalButton->SetInteractable(true);
}

void UIButtonRV::OnFirstFrame() {
    CouponOrVideo::Watch({this, &UIButtonRV::UpdateButtons});
    UpdateButtons();
}

void UIButtonRV::UpdateButtons() {
    using Colour = KV_SkeletalButton::ButtonColor;
    // A free offer is on without a coupon, so it looks like a video.
    bool hasCoupon = offer.GetOffer() == CouponOrVideo::Offer::Coupons, isOn = offer.CanTake();
    skeletalButton->UpdateTitleText(GameBoxHelper::CreateTextWithEmoji(hasCoupon ? "CouponBig" : isOn ? "RV" : "RVGrey", buttonText.Get()));
    skeletalButton->SetButtonColor(hasCoupon ? Colour::Blue : isOn ? Colour::Pink : Colour::Grey);
    // A grey button still reacts: its click invokes OnPurchaseOff in place of Take.
    if (isOn) skeletalButton->SetupOnClick([this] { OnClickOn(); });
    else skeletalButton->SetupOnClick([this] { OnPurchaseOff.Invoke(); });
}

void UIButtonRV::SayWhyNot() { offer.SayWhyNot(); }

void UIButtonRV::OnClickOn() {
    // The calls are copied because the button may be destroyed before the video ends. Neither path
    // returns a value, so MakeAward reports success and no coupons are returned.
    offer.Take([self = Ref<UIButtonRV>(this), calls = OnPurchase.calls](CouponOrVideo::Offer paid) {
        if (self) return self->OnPurchaseListen(CouponOrVideo::GetReason(paid));
        for (auto& call : calls) call();  // the popup was closed meanwhile: the player gets his award all the same
    });
}

void UIButtonRV::OnPurchaseListen(const std::string& reason) {
    if (disableOnPurchase) skeletalButton->SetInteractable(false);
    OnPurchase.Invoke();
    auto tracker = AssetsBox::i()->earnTracker;
    // Of all requests, just this boost is tracked here, and only if there is a tracker.
    if (rewardRequest == RewardRequest::Speed2XBoost && tracker)
        tracker->Track("boost", "speed_2_x", "0", "1", "button_rv", std::string(RewardHelper::GetRVPlacement(rewardRequest)), reason);
    UpdateButtons();
}
