/*
 * Runs the game's own question about reminders, from the manager's request to the answer. Yes
 * closes the window and hands over to the device, while Later refuses at once. The device's result
 * comes back through OnEnablePushNotification or OnNotificationsJustDenied, and EndRequest tells
 * whether it belongs to this window.
 */
#include "game/ui/notifications/UIPushNotificationActive.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/reminders/PushNotificationManager.h"
#include "game/core/reminders/PushNotificationManagerSO.h"

REGISTER(UIPushNotificationActive);

/// Registers already here, as PushNotificationColdStart may ask in the first frame.
void UIPushNotificationActive::OnCreate() {
    UIWindow::OnCreate();
    pushNotificationManager->OnRequestPushNotificationPopup.Register(this, &UIPushNotificationActive::Show);
    pushNotificationManager->OnNotificationsEnabled.Register(this, &UIPushNotificationActive::OnEnablePushNotification);
    PushNotificationManager::Instance()->OnNotificationsJustDenied.Register(this, &UIPushNotificationActive::OnNotificationsJustDenied);
    buttonYes->onClick.Register(this, &UIPushNotificationActive::OnClickYes);
    buttonLater->onClick.Register(this, &UIPushNotificationActive::OnClickLater);
}

void UIPushNotificationActive::Show(const PN_DataPopup& request) {
    // Kept until OnClickYes, which passes it on with the permission request.
    method = request.method;
    text->SetText(request.text);
    Open();
}

void UIPushNotificationActive::OnOpen() {
    if (openSequence) openSequence->Play();
}

void UIPushNotificationActive::OnClose() {
    // Here rather than in the click handlers, so that a close by EndRequest reports to the manager
    // as well.
    pushNotificationManager->OnAnswered();
    if (closeSequence) closeSequence->Play();
}

void UIPushNotificationActive::OnClickYes() {
    // A second click, after the window has closed, must not answer again.
    if (!IsOpen()) return;
    // Set before the request, since the device's result may arrive during that call. The window is
    // closed by then, so EndRequest depends on this flag.
    waitingPermissionResponse = true;
    Close();
    pushNotificationManager->RequestPermissionOrOpenSettings(method);
    pushNotificationManager->OnAcceptPushNotificationPopup.Raise();
}

void UIPushNotificationActive::OnClickLater() {
    if (!IsOpen()) return;
    pushNotificationManager->OnRefusePushNotificationPopup.Raise();
    Close();
}

/// Ends the window's own request. False if there is none: then the device has answered another one, such as a button's.
bool UIPushNotificationActive::EndRequest() {
    if (IsOpen()) {
        Close();
        return true;
    }
    // Reads and clears the flag in one step: after Yes, the first denial gives true and a second
    // one false.
    return std::exchange(waitingPermissionResponse, false);
}

void UIPushNotificationActive::OnEnablePushNotification() { EndRequest(); }
void UIPushNotificationActive::OnNotificationsJustDenied() {
    // A denial by the device counts as a refusal, even if the player chose Yes in this window
    // before.
    if (EndRequest()) pushNotificationManager->OnRefusePushNotificationPopup.Raise();
}
