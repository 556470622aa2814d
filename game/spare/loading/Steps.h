// Steps of the start-up that this game does without.
#pragma once
#include "engine/shared/SceneLocal.h"

/// The loading screen can be seen at least so long.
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

/// Asks for reminders by the device's own question alone, on devices that have one: in place of a PushNotificationColdStart.
class PN_ColdStartManager : public Component {
public:
    Usual<SharedBool> pn_coldstart;
    FIELDS(PN_ColdStartManager, Component, pn_coldstart)

protected:
    void OnFirstFrame() override;
};
