#include "game/sidegames/slots/UIPopupGetMoreTokens.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include <cmath>

REGISTER(UISlotMachineMission);
REGISTER(UIPopupGetMoreTokens);

void UISlotMachineMission::Setup(KV_MissionProgress& progress) {
    auto* mission = TheSidegames().slotMachine->GetMission(progress);
    KV_MissionStatus status = progress.GetStatus();
    bool isReady = status == KV_MissionStatus::Completed, isClaimed = status == KV_MissionStatus::Claimed;
    float goal = mission->GetCounter(), done = std::min(progress.Progress, goal);
    misionText->SetText(mission->GetMissionText());
    amountReward->SetText(std::to_string(mission->amountTokenReward));
    progressText->SetText(fmt::format("{}/{}", int(done), int(goal)));
    barProgress->SetFill(done / std::max(1.f, goal));
    claimed->SetActive(isClaimed);
    claimButton->SetActive(!isClaimed);
    claimButton->SetButtonColor(isReady ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Blue);
    claimButton->UpdateTitleText(isReady ? "ui.Claim"_text.Get() : "missions.Go"_text.Get());
    claimButton->SetupOnClick([this, mission, isReady, record = Ref(&progress)] {
        if (!isReady || !record) return mission->Go();
        KV_AudioHelper::Play(SFX_TokenPlus);
        TheSidegames().slotMachine->Claim(*record);
    });
}

void UIPopupGetMoreTokens::OnStart() {
    collectRVToken->Setup([manager = TheSidegames().slotMachine.Get()](UICouponOrVideo::Offer paid) { manager->ReceiveTokenByRV(paid == UICouponOrVideo::Offer::Coupons); });
    TheSidegames().slotMachine->OnChange.Register(this, &UIPopupGetMoreTokens::UpdateVisual);
}

void UIPopupGetMoreTokens::OnOpen() {
    UIGenericWindow::OnOpen();
    UpdateVisual();
}

void UIPopupGetMoreTokens::UpdateVisual() {
    if (!IsOpen()) return;
    auto& manager = *TheSidegames().slotMachine;
    auto& today = manager.MissionProgresses();
    for (std::size_t i = 0; i < missions.size(); ++i) {
        missions[i]->GetObject().SetActive(i < today.size());
        if (i < today.size()) missions[i]->Setup(*today[i]);
    }
    amountTokens->SetText(std::to_string(manager.Tokens()));
    collectRVToken->SetUseful(manager.TokensLeftToday() > 0);
    TimeSpan wholeMinutes = TimeSpan::FromMinutes(std::ceil(manager.GetTimeUntilDailyRenew().TotalMinutes()));
    rechargeTimeText->SetText("slots.Today"_text.Get(manager.TokensLeftToday(), GameBoxHelper::SimpleTimeText(wholeMinutes)));
}
