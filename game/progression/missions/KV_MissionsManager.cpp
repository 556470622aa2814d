/*
 * Drives the set of missions from the scene's callbacks: begins it on the first frame, then looks
 * at intervals whether its time is over.
 */
#include "game/progression/missions/KV_MissionsManager.h"
#include "engine/data/Registry.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"

REGISTER(KV_MissionsManager);

void KV_MissionsManager::OnFirstFrame() { missionsManager->Initialize(); }

void KV_MissionsManager::OnFrame() {
    if (contUpdate.IsDue()) missionsManager->UpdateMissions();
}

void KV_MissionsManager::OnPause(bool isPaused) {
    // Until a set has begun, there is no next one to announce.
    if (isPaused && missionsManager->Initialized()) PushNotificationExtensions::LeaveNotice(dailyMissionnotification, missionsManager->GetTimeLeft());
}
