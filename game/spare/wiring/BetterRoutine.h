// A timer in the game's time that reports its progress and its end: BetterRoutine::CreateRoutine(*this, 2, Finish).
// If its host's object is deactivated, it ends without calling anything.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class BetterRoutine : public std::enable_shared_from_this<BetterRoutine> {
public:
    using Callback = std::function<void()>;
    using Progress = std::function<void(float seconds)>;

    /// Creates and starts a timer. "step" is the seconds between two calls of onAction; 0: every frame.
    static std::shared_ptr<BetterRoutine> CreateRoutine(Component& host, float delay = 1, float step = 0, Callback onStart = {},
                                                        Progress onAction = {}, Callback onEnd = {});
    static std::shared_ptr<BetterRoutine> CreateRoutine(Component& host, float delay, Callback onEnd);

    void Start();
    void Stop() { if (host) host->StopRoutine(routine); }  // without calling onEnd
    void UpdateTiming(float newDelay, float newStep = 0) { delay = newDelay; step = newStep; }
    void SetStartCallback(Callback to) { onStart = std::move(to); }
    void SetActionCallback(Progress to) { onAction = std::move(to); }
    void SetEndCallback(Callback to) { onEnd = std::move(to); }
    float GetDuration() const { return delay; }
    bool IsRunning() const { return isRunning; }  // also after Stop()

private:
    static Routine Run(std::shared_ptr<BetterRoutine> self);
    void Report(float seconds) { if (onAction) onAction(seconds); }

    Ref<Component> host;
    Routines::Id routine = 0;
    bool isRunning = false;
    float delay = 1, step = 0, time = 0;
    Callback onStart, onEnd;
    Progress onAction;
};
