// Knows whether the device lets the game send notifications, and asks the player for it. On newer devices that is one question,
// once; afterwards, and on older ones, the device's settings. What came of it is known when the game has the focus again.
#pragma once
#include "engine/shared/Event.h"
#include "game/core/pools/Singleton.h"

enum class NotificationPermissionState { Unknown, Granted, Denied };
NAMES(NotificationPermissionState, Unknown, Granted, Denied)

class PushNotificationManager : public Singleton<PushNotificationManager> {
public:
    Event<> OnNotificationsJustEnabled;
    Event<> OnNotificationsJustDenied;  // he was asked, and they are still off

    bool NotificationsEnabled() const { return lastState == NotificationPermissionState::Granted; }
    void SyncWithOS();
    void RequestPermissionOrOpenSettings();  // nothing when they are on

    FIELDS(PushNotificationManager, Component)

protected:
    void OnCreate() override;
    void OnFocus(bool hasFocus) override { if (hasFocus) SyncWithOS(); }
    int GetOrder() const override { return -100; }  // whoever shows it on the same occasion finds it done

private:
    Task<> Ask(NotificationPermissionState previous);

    NotificationPermissionState lastState = NotificationPermissionState::Unknown;
    bool isAsking = false;  // until the focus comes back
};
