#include "game/sidegames/slots/SlotMachineManager.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "game/camp/CampBoard.h"
#include "game/core/RunBoard.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/level/BattleBoard.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SlotMachineAnalytics.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/store/StoreBoard.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(SlotMachineManager);

static constexpr int levelsToInvitation = 3;
static constexpr const char* lastInvitation = "LastSlotMachineIncentive";

void SlotMachineManager::OnFirstFrame() {
    TheRun().onLevelStart->Register(this, &SlotMachineManager::OnLevelStart);
    TheBattle().challengeLose->Register(this, [this] { hasLostChallenge = true; });
    for (auto& tab : {TheCamp().campTab, TheStore().storeTab}) tab->OnClose.Register(this, &SlotMachineManager::TryToOpenIncentivePopup);
    weeklyMissions->OnAnyAccumulationRewardClaimed.Register(this, &SlotMachineManager::TryToOpenIncentivePopup);
    TheSidegames().slotMachine->opens.Watch({this, &SlotMachineManager::RefreshEvent});
    RefreshEvent();
}

void SlotMachineManager::OnFrame() {
    if (timeToCheck.IsDue()) RefreshEvent();
}

void SlotMachineManager::RefreshEvent() {
    timeToCheck.Restart();
    TheSidegames().slotMachine->Refresh();
}

bool SlotMachineManager::CanOpenIncentivePopup() const {
    DateTime last = TimeHelper::GetPastTime(Preferences::Hidden().GetText(lastInvitation));
    bool isResting = TimeHelper::RemainingTime(last, incentivePopupCooldown.GetTimeSpan()) > TimeSpan();
    return TheSidegames().slotMachine->IsActiveNow() && !isResting;
}

void SlotMachineManager::OnLevelStart() {
    bool isAfterChallenge = std::exchange(hasLostChallenge, false);
    if (!CanOpenIncentivePopup()) return;
    if (isAfterChallenge || ++contLevelStarts >= levelsToInvitation) TryToOpenIncentivePopup();
}

void SlotMachineManager::TryToOpenIncentivePopup() {
    if (!CanOpenIncentivePopup()) return;
    contLevelStarts = 0;
    LevelBreak::Ask(Occasion::Offer, Moment::Break, {this, &SlotMachineManager::OpenPopupIncentive});
}

/// The fair may have left while the invitation waited for its turn.
void SlotMachineManager::OpenPopupIncentive() {
    if (!CanOpenIncentivePopup()) return;
    Preferences::Hidden().SetText(lastInvitation, InternetTimeHelper::TimeNowString());
    incentivePopupSlotMachine->Open();
    SlotMachineAnalytics::OnShowIncentive(*TheSidegames().slotMachine);
}
