#include "game/economy/crates/UIPopupCrate.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIPopupCrate);

void UIPopupCrate::OnFirstFrame() {
    TheEconomy().openCratePopup->Register(this, &UIPopupCrate::Show);
    TheEconomy().blockInputForCrate->Register(this, [this] { background->SetActive(true); });
    TheBattle().onEndCrate->Register(this, [this] { background->SetActive(false); });
    collectButton->SetupOnClick([this] { Collect(); });
    freeMultiplierButton->SetupOnClick([this] { ReceiveReward(false); });
    multiplyButton->Setup([self = Ref(this)](UICouponOrVideo::Offer paid) {
        if (self) self->ReceiveReward(paid == UICouponOrVideo::Offer::Coupons);
    });
    multiplyButton->button->onClickDisabled.Register(this, [this] { if (!isWatching) Collect(); });  // there is no more to be had
    multiplyButton->onWatch.Register(this, &UIPopupCrate::WaitForVideo);
    if (auto videos = RewardManager::Instance()) videos->OnRequestOver.Register(this, &UIPopupCrate::OnVideoOver);
}

void UIPopupCrate::Show(const PopupCrateData& offered) {
    data = offered;
    isOwed = true, isWatching = false;
    collectButton->SetInteractable(true);
    titleText->SetText(LOC_WatchVideoMultiply.Get(data.ColorText, data.Multiplier));
    numberText->SetText(std::to_string(data.Value));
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

/// Whoever closes it without a choice takes what there is; a video that still runs brings more.
void UIPopupCrate::OnClose() {
    automaticClose.Kill();
    if (!isWatching) Pay(1, "button_collect", "reward");
    TheBattle().onEndCrate->Raise();
}

// ---- one award

void UIPopupCrate::Pay(int times, const char* detail, const char* reason) {
    if (!std::exchange(isOwed, false)) return;
    double amount = double(data.Value) * times;
    KV_AudioHelper::Play(collectCrateSFX);
    data.Currency->EarnInDrops(amount, crateDrops, positionSpawnCurrency->GetPosition());
    GameBoxHelper::SendInfoEarn(GameBoxHelper::GetCurrencyType(data.Currency), amount, "crate_drop", detail, reason);
    TheEconomy().onCollectCrate->Raise();
}

void UIPopupCrate::Collect() { if (IsOpen()) Close(); }

void UIPopupCrate::ReceiveReward(bool byCoupon) {
    Pay(data.Multiplier, "button_multiplier", byCoupon ? "exchange" : "watch_ads");
    if (IsOpen()) Close();
}

// ---- time

void UIPopupCrate::CollectLater() {
    automaticClose.Kill();
    if (timeBar) timeBar->GetObject().GetParent()->SetActive(data.AutomaticClose);
    if (!data.AutomaticClose) return;
    automaticClose = Tween::Count(this, 1.f, 0.f, data.TimeToClose, Clock::Real, [this](float left) { if (timeBar) timeBar->SetFill(left); })
                         .SetEase(Ease::Linear).OnComplete(this, &UIPopupCrate::Collect);
}

void UIPopupCrate::WaitForVideo() {
    automaticClose.Kill();
    isWatching = true;
    collectButton->SetInteractable(false);
}

/// After the award, if there was one.
void UIPopupCrate::OnVideoOver() {
    collectButton->SetInteractable(true);
    if (!std::exchange(isWatching, false) || !isOwed) return;
    if (IsOpen()) CollectLater();
    else Pay(1, "button_collect", "reward");
}
