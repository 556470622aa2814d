/*
 * Runs a timer as a routine on its host: onStart, then onAction with the time so far, and at the
 * end onAction with the full delay, followed by onEnd.
 */
#include "game/spare/wiring/BetterRoutine.h"

std::shared_ptr<BetterRoutine> BetterRoutine::CreateRoutine(Component& host, float delay, float step, Callback onStart,
                                                            Progress onAction, Callback onEnd) {
    auto made = std::make_shared<BetterRoutine>();
    made->host = &host;
    made->UpdateTiming(delay, step);
    made->onStart = std::move(onStart);
    made->onAction = std::move(onAction);
    made->onEnd = std::move(onEnd);
    made->Start();
    return made;
}
std::shared_ptr<BetterRoutine> BetterRoutine::CreateRoutine(Component& host, float delay, Callback onEnd) {
    return CreateRoutine(host, delay, 0, {}, {}, std::move(onEnd));
}

// The routine holds a shared pointer to the timer, so it lives on even if the caller drops the
// returned one.
void BetterRoutine::Start() { routine = host->StartRoutine(Run(shared_from_this())); }

Routine BetterRoutine::Run(std::shared_ptr<BetterRoutine> self) {
    self->time = 0;
    self->isRunning = true;
    if (self->onStart) self->onStart();
    bool isEveryFrame = self->step <= 0;
    float sinceReport = 0;
    // A delay of 0 still waits for one frame, since 0 >= 0. UpdateTiming() can move the end during
    // a run, as delay is read anew each time.
    while (self->delay >= self->time) {
        co_await NextFrame{};
        self->time += Time::Delta();
        sinceReport += Time::Delta();
        if (!isEveryFrame && sinceReport < self->step) continue;
        // The rest is dropped: with a step of 0.5 and frames of 0.2 seconds, reports come at 0.6
        // and 1.2.
        sinceReport = 0;
        self->Report(self->time);
    }
    self->Report(self->delay);
    if (self->onEnd) self->onEnd();
    self->isRunning = false;
}
