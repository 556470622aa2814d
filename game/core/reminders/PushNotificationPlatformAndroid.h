// How the device is asked for the permission to send notifications.
#pragma once
#include "engine/time/Routine.h"
#include "game/core/reminders/PushNotificationManager.h"

namespace PushNotificationPlatformAndroid {

NotificationPermissionState GetNotificationPermissionState();
/// The device's question where it has one and it was never asked, else its settings. Ends with what the player chose there.
Task<NotificationPermissionState> RequestNotificationPermission();

}  // namespace PushNotificationPlatformAndroid
