// Knows whether the device lets the game send notifications, and asks the player for the permission. Newer devices show a dialog
// for that, but only once; after that, and on older devices, the player has to change the device's settings. The outcome is
// known when the game has the focus again.
#pragma once
#include "engine/shared/Event.h"
#include "game/core/pools/Singleton.h"

enum class NotificationPermissionState { Unknown, Granted, Denied };
NAMES(NotificationPermissionState, Unknown, Granted, Denied)

class PushNotificationManager : public Singleton<PushNotificationManager> {
public:
    Event<> OnNotificationsJustEnabled;
    Event<> OnNotificationsJustDenied;  // the player was asked, and notifications are still off

    bool NotificationsEnabled() const { return lastState == NotificationPermissionState::Granted; }
    void SyncWithOS();
    void RequestPermissionOrOpenSettings();  // does nothing if notifications are on

    FIELDS(PushNotificationManager, Component)

protected:
    void OnCreate() override;
    void OnFocus(bool hasFocus) override { if (hasFocus) SyncWithOS(); }
    int GetOrder() const override { return -100; }  // before components that show the permission's state when the focus returns

private:
    Task<> Ask(NotificationPermissionState previous);

    NotificationPermissionState lastState = NotificationPermissionState::Unknown;
    bool isAsking = false;  // from the request until the game has the focus again
};
