/*
 * Shows the content of an opened crate and sees that its award is paid. Show stores the offer,
 * fills the window and starts a countdown; the collect button, the end of the countdown and a
 * successful multiplication all go through Collect, which closes the window. OnClose then settles
 * what is still unpaid and raises onEndCrate, which also removes the background that was put up
 * while input was blocked.
 */
#include "game/economy/crates/UIPopupCrate.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/types.h"
#include "game/level/BattleBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIPopupCrate);

void UIPopupCrate::OnFirstFrame() {
    TheEconomy().openCratePopup->Register(this, &UIPopupCrate::Show);
    TheEconomy().blockInputForCrate->Register(this, [this] { background->SetActive(true); });
    TheBattle().onEndCrate->Register(this, [this] { background->SetActive(false); });
    collectButton->SetupOnClick([this] { Collect(); });
    freeMultiplierButton->SetupOnClick([this] { Multiply(*data.Award, data.Multiplier, CouponOrVideo::Offer::Free); });
    multiplyButton->button->onClickDisabled.Register(this, [this] { if (!multiplyButton->IsWatching()) Collect(); });  // can't pay
    multiplyButton->onWatch.Register(this, &UIPopupCrate::WaitForVideo);
    if (auto videos = RewardManager::Instance()) videos->OnRequestOver.Register(this, &UIPopupCrate::OnVideoOver);
}

void UIPopupCrate::Show(const PopupCrateData& offered) {
    data = offered;
    // The callback keeps its own hold on the award and multiplier, because a video may end after
    // this popup has gone or shows another crate. Without the popup the award is still paid, just
    // without flying drops.
    multiplyButton->Setup([self = Ref(this), award = data.Award, times = data.Multiplier](CouponOrVideo::Offer paid) {
        return self ? self->Multiply(*award, times, paid) : award->Multiply(times, paid);
    });
    collectButton->SetInteractable(true);
    titleText->SetText(LOC_WatchVideoMultiply.Get(data.ColorText, data.Multiplier));
    numberText->SetText(KV_KiloFormat::FormatNumber(data.Value, false));
    multiplierText->SetText(fmt::format("×{}", data.Multiplier));
    panel->SetSprite(data.Panel);
    freeMultiplierButton->SetActive(data.FreeRV);
    multiplyButton->GetObject().SetActive(!data.FreeRV);
    Open();
    CollectLater();
}

void UIPopupCrate::OnOpen() {
    KV_AudioHelper::Play(openPopupSFX);
}

/// Pays the plain amount if nothing has been paid yet. A video that still runs pays the rest when it has been watched.
void UIPopupCrate::OnClose() {
    automaticClose.Kill();
    if (data.Award->Multiply(1)) LetItFly();
    TheBattle().onEndCrate->Raise();
}

void UIPopupCrate::LetItFly() {
    KV_AudioHelper::Play(collectCrateSFX);
    // The amount is 0 because both callers come here only after the award has paid; these drops
    // are just for show.
    data.Currency->EarnInDrops(0, crateDrops, positionSpawnCurrency->GetPosition());
}

void UIPopupCrate::Collect() { if (IsOpen()) Close(); }

bool UIPopupCrate::Multiply(OwedAward& award, int times, CouponOrVideo::Offer paidWith) {
    if (!award.Multiply(times, paidWith)) return false;
    LetItFly();
    // Closing must come after paying: OnClose pays the plain amount if nothing has been paid yet.
    // If the popup closed while the video ran, this does nothing.
    Collect();
    return true;
}

// ---- time

void UIPopupCrate::CollectLater() {
    automaticClose.Kill();
    if (timeBar) timeBar->GetObject().GetParent()->SetActive(data.AutomaticClose);
    if (!data.AutomaticClose) return;
    // The bar falls evenly from 1 to 0: with 10 seconds to close, it stands at 0.7 after 3.
    automaticClose = Tween::Count(this, 1.f, 0.f, data.TimeToClose, Clock::Real, [this](float left) { if (timeBar) timeBar->SetFill(left); })
                         .SetEase(Ease::Linear).OnComplete(this, &UIPopupCrate::Collect);
}

void UIPopupCrate::WaitForVideo() {
    // Otherwise the countdown would collect the plain amount while the video is still running.
    automaticClose.Kill();
    collectButton->SetInteractable(false);
}

/// Comes after the video's award, if there was one.
void UIPopupCrate::OnVideoOver() {
    collectButton->SetInteractable(true);
    // A paid multiplication has closed the popup by now. If it is still open, the countdown starts
    // again at its full length.
    if (IsOpen()) CollectLater();
}
