#include "game/sidegames/slots/SlotMachineManager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/slots/SlotMachineAnalytics.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/store/offers/OfferTurn.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(SlotMachineManager);

static constexpr float secondsBetweenChecks = 60;
static constexpr int levelsToInvitation = 3;
static constexpr const char* lastInvitation = "LastSlotMachineIncentive";

void SlotMachineManager::OnFirstFrame() {
    onLevelStart->Register(this, &SlotMachineManager::OnLevelStart);
    onLoseChallenge->Register(this, [this] { hasLostChallenge = true; });
    for (auto& tab : {campTab, storeTab}) tab->OnClose.Register(this, &SlotMachineManager::TryToOpenIncentivePopup);
    weeklyMissionManager->OnAnyAccumulationReawardClaimed.Register(this, &SlotMachineManager::TryToOpenIncentivePopup);
    slotMachineManager->opens.Watch({this, &SlotMachineManager::RefreshEvent});
    RefreshEvent();
}

void SlotMachineManager::OnFrame() {
    if ((timeToCheck += Time::UnscaledDelta()) >= secondsBetweenChecks) RefreshEvent();
}

void SlotMachineManager::RefreshEvent() {
    timeToCheck = 0;
    slotMachineManager->Refresh();
}

bool SlotMachineManager::CanOpenIncentivePopup() const {
    DateTime last = TimeHelper::GetPastTime(slotMachineManager->save->Get(lastInvitation, ""));
    return slotMachineManager->IsActiveNow() && slotMachineManager->Tokens() > 0 && InternetTimeHelper::TimeNow() - last >= incentivePopupCooldown.GetTimeSpan();
}

void SlotMachineManager::OnLevelStart() {
    if (!CanOpenIncentivePopup()) return;
    if (std::exchange(hasLostChallenge, false) || ++contLevelStarts >= levelsToInvitation) TryToOpenIncentivePopup();
}

void SlotMachineManager::TryToOpenIncentivePopup() {
    if (!CanOpenIncentivePopup()) return;
    contLevelStarts = 0;
    OfferTurn::Ask({this, &SlotMachineManager::OpenPopupIncetive});
}

void SlotMachineManager::OpenPopupIncetive() {
    slotMachineManager->save->Set(lastInvitation, InternetTimeHelper::TimeNowString());
    incentivePopupSlotMachine->Open();
    SlotMachineAnalytics::OnShowIncentive(*slotMachineManager);
}
