/*
 * Reveals the owed prize in two steps and pays it on closing. Opening fills in the prize, enables
 * the crate and starts a timer for the loot; the endLootCrate event then swaps both for the final
 * prize view. Payment hangs on OnClose() alone, so it doesn't matter how far the animation got.
 */
#include "game/sidegames/wheel/UIWheelOfFortuneClaim.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/wheel/WOF_LootCrate.h"
#include "game/sidegames/wheel/WOF_Slices.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(UIWheelOfFortuneClaim);

void UIWheelOfFortuneClaim::OnStart() { TheSidegames().endLootCrate->Register(this, &UIWheelOfFortuneClaim::EndLootScreen); }

void UIWheelOfFortuneClaim::OnOpen() {
    UIGenericWindow::OnOpen();
    if (const WOF_Slice* slice = TheSidegames().wheel->RewardedSlice()) {
        for (auto& amount : amounts) amount->SetText(slice->Reward.GetAmountText("×"));
        for (auto& icon : icons) icon->SetIcon(slice->Reward.GetIcon());
    }
    loot->SetActive(false);
    // Starts together with the crate and uses the crate's own constant, so the loot appears as the
    // lid bursts open.
    opening = After(this, WOF_LootCrate::secondsToLoot, Clock::Real, [this] { ShowLoot(); });
    crate->SetActive(true);
    prize->SetActive(false);
    TheInterface().showRewardObject->Raise(chest);
}

void UIWheelOfFortuneClaim::ShowLoot() {
    loot->SetActive(true);
    loot->SetLocalScale(Vector3(0.1f));
    Tween::Scale(*loot, 1, 0.5f, Clock::Real).SetEase(Ease::OutBack);
}

void UIWheelOfFortuneClaim::EndLootScreen() {
    // The event is shared and may arrive after the window was closed.
    if (!IsOpen()) return;
    crate->SetActive(false);
    loot->SetActive(false);
    prize->SetActive(true);
    prize->SetLocalScale(Vector3(0.5f));
    Tween::Scale(*prize, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

void UIWheelOfFortuneClaim::OnClose() {
    // Otherwise the loot could still pop up after an early close.
    opening.Kill();
    KV_AudioHelper::Play(SFX_Claim);
    TheInterface().hideRewardObject->Raise();
    // Clears the debt and pays, before onWheelClaimed tells its listeners.
    TheSidegames().wheel->Claim(icons.back()->GetObject().GetPosition());
    UIGenericWindow::OnClose();
    RaiseIfSet(onWheelClaimed);
}
