#include "game/progression/resilience/ResilienceRewardsManager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"

REGISTER(ResilienceRewardsManager);

void ResilienceRewardsManager::OnFirstFrame() { resilienceRewardsManager->Initialize(); }

void ResilienceRewardsManager::OnFrame() {
    cont += Time::UnscaledDelta();
    if (cont <= 0.5f || !resilienceRewardsManager->Initialized()) return;
    cont = 0;
    resilienceRewardsManager->CheckEndClaim();
}

void ResilienceRewardsManager::OnPause(bool isPaused) {
    if (isPaused && resilienceRewardsManager->Initialized()) PushNotificationExtensions::LeaveNotice(resilienceRewardNotification, resilienceRewardsManager->TimeLeftStep());
}
