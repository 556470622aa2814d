#include "game/progression/resilience/ResilienceRewardsManager.h"
#include "engine/data/Registry.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"

REGISTER(ResilienceRewardsManager);

void ResilienceRewardsManager::OnFirstFrame() { resilienceRewardsManager->Initialize(); }

void ResilienceRewardsManager::OnFrame() {
    if (resilienceRewardsManager->Initialized() && cont.IsDue()) resilienceRewardsManager->CheckEndClaim();
}

void ResilienceRewardsManager::OnPause(bool isPaused) {
    if (isPaused && resilienceRewardsManager->Initialized())
        PushNotificationExtensions::LeaveNotice(resilienceRewardNotification, resilienceRewardsManager->TimeLeftStep());
}
