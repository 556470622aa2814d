/*
 * Shows what was earned while the player was away and has OfflineIncomeManager pay it. OnOpen
 * fills the labels and pauses the game until OnClose. The collect button and the idle timer in
 * OnFrame both go through Collect, the double button calls Claim with the multiplier, and Claim
 * closes the window once the manager has paid.
 */
#include "game/economy/offline/UIOfflineIncome.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/offline/OfflineIncomeManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/UICouponOrVideo.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(UIOfflineIncome);

void UIOfflineIncome::OnFirstFrame() {
    manager = TheWorld().Find<OfflineIncomeManager>();
    collectButton->onClick.Register(this, &UIOfflineIncome::Collect);
    // The answer may come late, so the callback tests its reference to the window before it
    // claims.
    doubleButton->Setup([self = Ref(this)](UICouponOrVideo::Offer paid) {
        if (self) self->Claim(self->manager->configuration->GetAmoumtMultiply(), paid == UICouponOrVideo::Offer::Coupons);
    }, true);
}

/// Seconds say nothing to somebody who was away for hours.
static std::string InMinutes(TimeSpan span) {
    // Rounded down to whole minutes: 119 seconds become 1 minute.
    return GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(std::floor(span.TotalMinutes())));
}

void UIOfflineIncome::OnOpen() {
    inactivityTimer = 0;
    TimeSpan most = TimeSpan::FromHours(manager->configuration->MaxTime);
    subtitleText->SetLocalized(LocalizedString{"offline.Away"}, InMinutes(manager->TimeAway()));
    limitText->SetLocalized(LocalizedString{"offline.Most"}, InMinutes(most));
    // The limit is shown only to somebody who was away for longer; at exactly MaxTime hours it
    // stays hidden.
    limitText->GetObject().SetActive(manager->TimeAway() > most);
    incomeText->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(manager->TotalBankCalculation())));
    multiplyText->SetText(fmt::format("×{}", manager->configuration->GetAmoumtMultiply()));
    PauseManager::PauseGame(GetObject(), true);
}

void UIOfflineIncome::OnClose() { PauseManager::PauseGame(GetObject(), false); }

void UIOfflineIncome::OnFrame() {
    if (!IsOpen()) return;
    inactivityTimer += Time::UnscaledDelta();
    // A running video counts as input, so the full wait starts anew when it ends.
    if (!Input::GetTouches().empty() || Input::WasAnythingPressed() || RewardManager::IsWatching()) inactivityTimer = 0;
    if (inactivityTimer >= autoCloseTime) Collect();
}

/// Who watches a video for more has chosen: nothing may take the plain amount meanwhile.
void UIOfflineIncome::Collect() {
    if (!RewardManager::IsWatching()) Claim(1, false);
}

/// If the disk refuses it, the window stays, and tries again.
void UIOfflineIncome::Claim(int multiplier, bool byCoupon) {
    // Reset before paying: after a refusal OnFrame waits another autoCloseTime seconds, rather
    // than trying again in each frame.
    inactivityTimer = 0;
    if (!manager->RewardReceive(incomeText->GetObject().GetPosition(), multiplier, byCoupon)) return;
    KV_AudioHelper::Play(claimSFX);
    if (IsOpen()) Close();
}
