/*
 * Keeps the last permission state read from the device and turns changes of it into events.
 * SyncWithOS() compares the state before and after a reading, and Ask() does the same when the
 * answer to a request arrives; whichever sees the change first raises the event, and the other
 * finds nothing new. A refusal is reported by SyncWithOS() alone.
 */
#include "game/core/reminders/PushNotificationManager.h"
#include "engine/data/Registry.h"
#include "engine/services/Notifications.h"
#include "game/core/reminders/PushNotificationPlatformAndroid.h"

REGISTER(PushNotificationManager);

void PushNotificationManager::OnCreate() { lastState = PushNotificationPlatformAndroid::GetNotificationPermissionState(); }

void PushNotificationManager::SyncWithOS() {
    bool wereEnabled = NotificationsEnabled();
    lastState = PushNotificationPlatformAndroid::GetNotificationPermissionState();
    if (!wereEnabled && NotificationsEnabled()) OnNotificationsJustEnabled.Raise();
    if (Statics<NotificationPermission>().IsAsking()) return;
    // The exchange clears the flag, so one request brings at most one OnNotificationsJustDenied,
    // however often the focus returns.
    if (std::exchange(isAsking, false) && !NotificationsEnabled()) OnNotificationsJustDenied.Raise();
}

void PushNotificationManager::RequestPermissionOrOpenSettings() {
    lastState = PushNotificationPlatformAndroid::GetNotificationPermissionState();
    if (NotificationsEnabled()) return;
    isAsking = true;
    Ask(lastState);
}

/// Usually the game has the focus again before this ends, and SyncWithOS() has already raised the event.
Task<> PushNotificationManager::Ask(NotificationPermissionState previous) {
    auto state = co_await PushNotificationPlatformAndroid::RequestNotificationPermission();
    bool wereEnabled = NotificationsEnabled();
    lastState = state;
    if (!wereEnabled && previous != NotificationPermissionState::Granted && NotificationsEnabled()) OnNotificationsJustEnabled.Raise();
}
