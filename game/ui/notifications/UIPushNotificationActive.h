// The window that asks whether the game may remind the player, before the device does so. @PushNotifications opens it.
#pragma once
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_Sequence;
class Label;
class PushNotificationManagerSO;
struct PN_DataPopup;

class UIPushNotificationActive : public UIWindow {
public:
    UIPushNotificationActive() { pauseGame = true; }
    Usual<PushNotificationManagerSO> pushNotificationManager{"PushNotifications"};
    Needed<Label> text;
    Needed<Button> buttonYes, buttonLater;
    Ref<KV_Sequence> openSequence, closeSequence;

    FIELDS(UIPushNotificationActive, UIWindow, pushNotificationManager, text, buttonYes, buttonLater, openSequence, closeSequence)

protected:
    void OnCreate() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Show(const PN_DataPopup&);
    void OnClickYes();
    void OnClickLater();
    void OnEnablePushNotification();
    void OnNotificationsJustDenied();
    bool EndRequest();

    std::string method;
    bool waitingPermissionResponse = false;  // the device asks the player now
};
