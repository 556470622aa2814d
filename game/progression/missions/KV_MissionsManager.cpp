#include "game/progression/missions/KV_MissionsManager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"

REGISTER(KV_MissionsManager);

void KV_MissionsManager::OnFirstFrame() { missionsManager->Initialize(); }

void KV_MissionsManager::OnFrame() {
    contUpdate += Time::UnscaledDelta();
    if (contUpdate <= 0.5f) return;
    contUpdate = 0;
    missionsManager->UpdateMissions();
}

void KV_MissionsManager::OnPause(bool isPaused) {
    if (isPaused && missionsManager->Initialized()) PushNotificationExtensions::LeaveNotice(dailyMissionnotification, missionsManager->GetTimeLeft());
}
