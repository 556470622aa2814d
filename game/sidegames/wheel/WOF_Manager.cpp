#include "game/sidegames/wheel/WOF_Manager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/services/notifications/KV_NotificationData.h"
#include "game/services/notifications/PushNotificationExtensions.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"

REGISTER(WOF_Manager);

void WOF_Manager::OnFrame() {
    if ((contUpdate += Time::UnscaledDelta()) <= 1) return;
    contUpdate = 0;
    if (wheelOfFortuneManager->Initialized()) wheelOfFortuneManager->Update();
    else wheelOfFortuneManager->Initialize();
}

void WOF_Manager::OnPause(bool isPaused) {
    if (isPaused && wheelOfFortuneManager->Initialized()) PushNotificationExtensions::LeaveNotice(spinsNotification, wheelOfFortuneManager->GetTimeLeft());
}
