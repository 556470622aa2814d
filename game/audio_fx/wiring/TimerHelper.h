// A timer for content: it invokes its calls after a while, without any code.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class TimerHelper : public Component {
public:
    float duration = 1;  // seconds
    bool isRealtime = false;
    CallList<> callback;

    void StartTimer() { timer = StartRoutine(Run()); }  // a timer that still runs goes on, but can't be cancelled any more
    void CancelTimer() { StopRoutine(timer); }
    void StopTimerRoutine() { CancelTimer(); }

    FIELDS(TimerHelper, Component, duration, isRealtime, callback)
    OPERATIONS(TimerHelper, StartTimer, CancelTimer, StopTimerRoutine)

private:
    Routine Run();
    Routines::Id timer = 0;
};
