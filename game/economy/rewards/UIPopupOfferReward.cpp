/*
 * Shows an offer that the player accepts with a coupon or a video, or else refuses. Show keeps the
 * offer, passes its request to buttonAccept and opens the popup; the button calls Accept, and
 * closing leads to OnClose. Both take the callbacks out of the kept offer, so that it is answered
 * once at most.
 */
#include "game/economy/rewards/UIPopupOfferReward.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/allies/AlliesBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/types.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIPopupOfferReward);
REGISTER_AS(SharedEvent<PopupOfferRewardData>, PopupOfferRewardDataEvent);

void UIPopupOfferReward::OnStart() {
    TheEconomy().offerReward->Register(this, &UIPopupOfferReward::Show);
    buttonRecuse->onClick.Register(this, &UIWindow::Close);
    buttonAccept->button->onClickDisabled.Register(this, &UIWindow::Close);  // no coupon, no video: that refuses the offer
    buttonAccept->placement = "popup_offer_reward";
    buttonAccept->Setup([self = Ref(this)] { return self && self->Accept(); });
}

void UIPopupOfferReward::Show(const PopupOfferRewardData& data) {
    offer = data;
    titleText->SetText(offer.Title);
    descriptionText->SetText(offer.Description);
    buttonAccept->request = offer.RewardRequest;
    buttonAccept->detail = RewardHelper::GetRVPlacement(offer.RewardRequest);
    TheInterface().showRewardObject->Raise(offer.ObjectToRender);
    Open();
}

void UIPopupOfferReward::OnOpen() {
    UIGenericWindow::OnOpen();
    TheAllies().alliesSectionInputPaused->SetValue(true);
    buttonRecuse->GetObject().SetActive(false);
    // Refusing is possible only after this delay in real time. OnClose kills the timer, so that it
    // can't show the button later.
    delayToShowSkipButton = After(this, timeToAppearButtonSkip, Clock::Real, [this] { buttonRecuse->GetObject().SetActive(true); });
}

/// Refuses an offer that wasn't accepted, however the popup closes. A video that still runs can accept it later.
void UIPopupOfferReward::OnClose() {
    delayToShowSkipButton.Kill();
    TheAllies().alliesSectionInputPaused->SetValue(false);
    TheInterface().hideRewardObject->Raise();
    UIGenericWindow::OnClose();
    if (buttonAccept->IsWatching()) return;
    // The offer is emptied before Recuse runs, so a callback that shows another offer doesn't get
    // that one wiped.
    auto refuse = std::exchange(offer, {}).Recuse;
    if (refuse) refuse();
}

bool UIPopupOfferReward::Accept() {
    // False if the offer was answered already or came without an Accept callback.
    if (!offer.Accept) return false;
    // Emptied before Close, or else OnClose would find Recuse and refuse what was just accepted.
    std::exchange(offer, {}).Accept();
    if (IsOpen()) Close();
    return true;
}
