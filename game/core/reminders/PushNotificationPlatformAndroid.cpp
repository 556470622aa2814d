/*
 * Picks between two ways to read the permission and to ask for it. On system level 33 or higher
 * the runtime permission counts until the first request, which shows the device's dialog; after
 * that, and on lower levels, the notification settings count. The saved askedKey marks the turn,
 * so it changes both what GetNotificationPermissionState() reads and what the next request does.
 */
#include "game/core/reminders/PushNotificationPlatformAndroid.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Notifications.h"
#include "engine/system/Log.h"

using State = NotificationPermissionState;

static constexpr const char *permission = "android.permission.POST_NOTIFICATIONS", *askedKey = "PN_Request_Done_Once";
static constexpr int pollIntervalSeconds = 1, maxDurationSeconds = 30;

static bool UsesRuntimePermission() { return !Preferences::Plain().Has(askedKey) && DeviceSettings::Get().systemLevel >= 33; }

static State CheckSystem() { return Statics<NotificationPermission>().AreNotificationsEnabled() ? State::Granted : State::Denied; }

static State CheckPermission() { return Statics<NotificationPermission>().HasPermission() ? State::Granted : State::Denied; }

State PushNotificationPlatformAndroid::GetNotificationPermissionState() { return UsesRuntimePermission() ? CheckPermission() : CheckSystem(); }

static Task<State> RequestPermission() {
    Log::Info("PushNotificationPlatformAndroid: Requesting runtime permission '{}'.", permission);
    co_await Statics<NotificationPermission>().Request();
    // The answer is read 60 frames after Request() has come back, about a second at 60 frames per
    // second.
    for (int frame = 0; frame < 60; ++frame) co_await NextFrame{};
    // Reads the runtime permission directly: askedKey is set by now, so
    // GetNotificationPermissionState() would look at the settings instead.
    State state = CheckPermission();
    Log::Info("PushNotificationPlatformAndroid: Runtime permission '{}' result: {}.", permission, EnumName(state));
    co_return state;
}

/// Reads the settings each second, since the device doesn't tell when the player leaves them.
static Task<State> RequestInSettings() {
    Log::Info("PushNotificationPlatformAndroid: POST_NOTIFICATIONS is not a runtime permission on this device. Opening app notification settings.");
    State initial = CheckSystem();
    Statics<NotificationPermission>().OpenSettings();
    // Stops at the first change, or after 30 waits of a second if the player leaves the setting as
    // it was.
    for (int second = 0; second < maxDurationSeconds && CheckSystem() == initial; ++second) co_await Seconds{pollIntervalSeconds};
    co_return CheckSystem();
}

Task<State> PushNotificationPlatformAndroid::RequestNotificationPermission() {
    if (!UsesRuntimePermission()) return RequestInSettings();
    // Has to follow the check above, which would otherwise choose the settings, and the dialog
    // would never appear.
    Preferences::Plain().SetInt(askedKey, 1);
    return RequestPermission();
}
