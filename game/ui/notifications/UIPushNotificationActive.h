// The friendly question before the device's own: may the game remind the player? It opens when @PushNotifications asks for it.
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
    bool waitingPermissionResponse = false;  // the device asks him now
};
