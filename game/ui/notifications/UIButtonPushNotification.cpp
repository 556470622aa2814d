/*
 * Two controls for turning reminders on: a button that hides itself once they are on, and a switch
 * that mirrors the real state. Both pass the request to the same manager, with a text that tells
 * where it came from.
 */
#include "game/ui/notifications/UIButtonPushNotification.h"
#include "engine/data/Registry.h"
#include "engine/services/Notifications.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/core/reminders/PushNotificationManagerSO.h"

REGISTER(UIButtonPushNotification);
REGISTER(NotificationsToggle);

void UIButtonPushNotification::OnFirstFrame() {
    // Returns before registering anything, so a button hidden here has no listeners.
    if (pushNotificationManager->IsNotificationsEnabled() || !pushNotificationManager->pn_buttons->GetValue()) return DisableButton();
    pushNotificationManager->OnNotificationsEnabled.Register(this, &UIButtonPushNotification::DisableButton);
    Get<Button>()->onClick.Register(this, &UIButtonPushNotification::RequestPermission);
}

void UIButtonPushNotification::RequestPermission() { pushNotificationManager->RequestPermissionOrOpenSettings("button_" + location); }
void UIButtonPushNotification::DisableButton() { GetObject().SetActive(false); }

void NotificationsToggle::OnFirstFrame() { Get<Toggle>()->onChange.Register(this, &NotificationsToggle::Change); }
// Set silently, as a change reported from here would lead back into Change. OnFocus calls this
// too, so the switch catches up when the player returns from the device's settings.
void NotificationsToggle::Show() const { Get<Toggle>()->SetSilently(pushNotificationManager->IsNotificationsEnabled()); }

void NotificationsToggle::Change(bool wanted) {
    Show();  // until the player has answered
    if (wanted) pushNotificationManager->RequestPermissionOrOpenSettings("button_settings");
    else Statics<NotificationPermission>().OpenSettings();
}
