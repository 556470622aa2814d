#include "game/sidegames/wheel/UIWheelOfFortuneClaim.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/rewards/Worth.h"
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
        rewardText->SetText("×" + KV_KiloFormat::FormatNumberNoCase(Worth::Today(slice->Reward)));
        for (auto& one : {imageIcon, loot}) one->SetIcon(slice->Reward.GetIcon());
    }
    loot->GetObject().SetActive(false);
    opening = After(this, WOF_LootCrate::secondsToLoot, Clock::Real, [this] { ShowLoot(); });
    crate->SetActive(true);
    prize->SetActive(false);
    TheInterface().showRewardObject->Raise(chest);
}

void UIWheelOfFortuneClaim::ShowLoot() {
    loot->GetObject().SetActive(true);
    loot->GetObject().SetLocalScale(Vector3(0.1f));
    Tween::Scale(loot->GetObject(), 1, 0.5f, Clock::Real).SetEase(Ease::OutBack);
}

void UIWheelOfFortuneClaim::EndLootScreen() {
    if (!IsOpen()) return;
    crate->SetActive(false);
    loot->GetObject().SetActive(false);
    prize->SetActive(true);
    prize->SetLocalScale(Vector3(0.5f));
    Tween::Scale(*prize, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

void UIWheelOfFortuneClaim::OnClose() {
    opening.Kill();
    KV_AudioHelper::Play(SFX_Claim);
    TheInterface().hideRewardObject->Raise();
    TheSidegames().wheel->Claim(imageIcon->GetObject().GetPosition());
    UIGenericWindow::OnClose();
    RaiseIfSet(onWheelClaimed);
}
