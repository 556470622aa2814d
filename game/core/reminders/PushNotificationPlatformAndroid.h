// The device's part of PushNotificationManager: reads the permission to send notifications, and asks for it.
#pragma once
#include "engine/time/Routine.h"
#include "game/core/reminders/PushNotificationManager.h"

namespace PushNotificationPlatformAndroid {

NotificationPermissionState GetNotificationPermissionState();
/// Shows the device's dialog if it has one and has never shown it, else its settings. Returns what the player chose there.
Task<NotificationPermissionState> RequestNotificationPermission();

}  // namespace PushNotificationPlatformAndroid
