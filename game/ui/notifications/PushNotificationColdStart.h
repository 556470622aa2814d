// Asks while the game starts whether it may remind the player (UIPushNotificationActive), once in the life of an installation, if
// remote values say so. The loading screen waits for the answer, but no longer than maxWaitTime.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "engine/text/Texts.h"

class PushNotificationManagerSO;

class PushNotificationColdStart : public Component {
public:
    Usual<PushNotificationManagerSO> pushNotificationManager{"PushNotifications"};
    Ref<DoneFlag> waitServiceSuite;  // the remote values are there
    Needed<DoneFlag> boolInstancer;  // set when the loading screen may go on
    LocalizedString popupText;
    float maxWaitTime = 30;  // real seconds, for the values and for the answer

    FIELDS(PushNotificationColdStart, Component, pushNotificationManager, waitServiceSuite, boolInstancer, popupText, maxWaitTime)

protected:
    void OnFirstFrame() override { StartRoutine(Run()); }

private:
    Routine Run();
    bool Request();
    void OnEndRequestPopup();

    bool completed = false;
};
