// More steps of the start-up: a minimal duration, and a question for the permission to send notifications.
#pragma once
#include "engine/shared/SceneLocal.h"

/// Keeps the loading screen visible for a minimal time.
class LoadWaitMinSeconds : public Component {
public:
    float WaitSeconds = 6;  // of the game's time
    Needed<DoneFlag> BoolVariableInstancer;

    void CanProgress() { BoolVariableInstancer->SetValue(true); }

    FIELDS(LoadWaitMinSeconds, Component, WaitSeconds, BoolVariableInstancer)
    OPERATIONS(LoadWaitMinSeconds, CanProgress)
protected:
    void OnFirstFrame() override;
};

/// Asks for the permission to send notifications only with the device's own dialog, on devices that have one. It replaces a
/// PushNotificationColdStart.
class PN_ColdStartManager : public Component {
public:
    Usual<SharedBool> pn_coldstart;
    FIELDS(PN_ColdStartManager, Component, pn_coldstart)

protected:
    void OnFirstFrame() override;
};
