#include "game/sidegames/slots/UIPopupMissionsSlotMachine.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/sidegames/slots/UIPopupSlotMachine.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UISlotMachineMission);
REGISTER(UIPopupMissionsSlotMachine);

void UISlotMachineMission::Setup(KV_MissionProgress& progress) {
    auto* mission = TheSidegames().slotMachine->GetMission(progress);
    KV_MissionStatus status = progress.GetStatus();
    bool isReady = status == KV_MissionStatus::Completed, isClaimed = status == KV_MissionStatus::Claimed;
    float goal = mission->GetCounter(), done = std::min(progress.Progress, goal);
    misionText->SetText(mission->GetMissionText());
    amountReward->SetText(std::to_string(mission->amountTokenReward));
    progressText->SetText(fmt::format("{}/{}", int(done), int(goal)));
    barProgress->SetFill(done / std::max(1.f, goal));
    alert->SetActive(isReady);
    claimed->SetActive(isClaimed);
    claimButton->SetActive(!isClaimed);
    claimButton->SetButtonColor(isReady ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Grey);
    claimButton->SetupOnClick([this, isReady, record = Ref(&progress)] {
        if (!isReady || !record) return;
        KV_AudioHelper::Play(SFX_TokenPlus);
        TheSidegames().slotMachine->Claim(*record);
    });
}

void UIPopupMissionsSlotMachine::OnStart() { TheSidegames().slotMachine->OnChange.Register(this, &UIPopupMissionsSlotMachine::RefreshMissions); }

void UIPopupMissionsSlotMachine::OnOpen() {
    UIGenericWindow::OnOpen();
    contUpdate.MakeDue();
    RefreshMissions();
}

void UIPopupMissionsSlotMachine::OnFrame() {
    CloseIfUnused();
    if (!IsOpen() || !contUpdate.IsDue()) return;
    if (TheSidegames().slotMachine->IsActiveNow()) eventEndText->SetText(UIPopupSlotMachine::DescribeEnd());
    else Close();
}

void UIPopupMissionsSlotMachine::RefreshMissions() {
    if (!IsOpen()) return;
    auto& today = TheSidegames().slotMachine->MissionProgresses();
    for (std::size_t i = 0; i < missions.size(); ++i) {
        missions[i]->GetObject().SetActive(i < today.size());
        if (i < today.size()) missions[i]->Setup(*today[i]);
    }
    amountTokenText->SetText(std::to_string(TheSidegames().slotMachine->Tokens()));
}
