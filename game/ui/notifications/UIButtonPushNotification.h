// A button that turns reminders on. It is there as long as they are off: {"use": "IconButton", "UIButtonPushNotification": {"location": "gifts"}}
#pragma once
#include "engine/object/Component.h"

class PushNotificationManagerSO;

class UIButtonPushNotification : public Component {
public:
    Usual<PushNotificationManagerSO> pushNotificationManager{"PushNotifications"};
    std::string location;

    FIELDS(UIButtonPushNotification, Component, pushNotificationManager, location)

protected:
    void OnFirstFrame() override;

private:
    void RequestPermission();
    void DisableButton();
};

/// The switch for reminders in the game's settings. Only the device's own settings can turn them off, so the switch leads there.
class NotificationsToggle : public Component {
public:
    Usual<PushNotificationManagerSO> pushNotificationManager{"PushNotifications"};
    FIELDS(NotificationsToggle, Component, pushNotificationManager)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { Show(); }
    void OnFocus(bool hasFocus) override { if (hasFocus) Show(); }

private:
    void Change(bool wanted);
    void Show() const;
};
