#include "game/ads/rewards/UICouponOrVideo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UIRewardLabel.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UICouponOrVideo);

void UICouponOrVideo::OnFirstFrame() {
    button->onClick.Register(this, &UICouponOrVideo::Buy);
    button->onClickDisabled.Register(this, [this] {
        if (isUseful) SayWhyNot();
        else if (!whyNot.empty()) UIWarnings::ShowWarn(whyNot);
    });
    Watch({this, &UICouponOrVideo::Refresh});
    Refresh();
}

/// Keeps the remaining time on the button up to date.
void UICouponOrVideo::OnFrame() {
    if (refresh.IsDue()) Refresh();
}

void UICouponOrVideo::SetUseful(bool to, std::string why) {
    isUseful = to;
    whyNot = std::move(why);
    Refresh();
}

std::string UICouponOrVideo::GetTitle(Offer offer) const {
    if (offer == Offer::Free) return "ui.Free"_text.Get();
    if (offer == Offer::Recharging && !brief) return GameBoxHelper::SimpleTimeText(RewardManager::TimeToRecharge(request));
    bool isPaid = offer == Offer::Coupons;
    std::string takes = isPaid ? "<sprite name=Coupon>" : offer == Offer::Video ? "<sprite name=RV>" : "<sprite name=RVGrey>";
    return brief ? takes : fmt::format("{} {}", takes, isPaid ? std::to_string(price) : "ui.Free"_text.Get());
}

void UICouponOrVideo::Refresh() {
    refresh.Restart();
    Offer offer = GetOffer();
    title->SetText(GetTitle(offer));
    left->SetRewardRequest(request);
    left->GetObject().SetActive(offer == Offer::Video && RewardManager::GetMaxRV(request) > 0);
    static constexpr const char* colours[] = {"Blue", "Pink", "Grey", "Grey", "Yellow"};
    button->SetColour(colours[int(offer)]);
    button->SetInteractable(isUseful && CanTake());
}

void UICouponOrVideo::Buy() {
    if (!award || !isUseful) return;
    Take(award);
    if (IsWatching()) onWatch.Raise();
}
