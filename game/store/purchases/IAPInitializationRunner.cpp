#include "game/store/purchases/IAPInitializationRunner.h"
#include "engine/system/Application.h"
#include "engine/time/Routine.h"
#include "game/startup/scenes/SceneTransitionTracker.h"

bool IAPInitializationRunner::CanRun() { return !Application::Get().HasEnded(); }

/// Loops, since another transition may begin in the frame that it waits for.
static Routine UntilStable() {
    do {
        co_await Until([] { return SceneTransitionTracker::IsStable(); });
        co_await NextFrame{};
    } while (!SceneTransitionTracker::IsStable());
}

static Task<> RunWhenStable(std::weak_ptr<IAPInitializationRunner::Work> waiting, void (*run)(IAPInitializationRunner::Work&)) {
    co_await UntilStable();
    if (auto work = waiting.lock(); work && IAPInitializationRunner::CanRun()) run(*work);
}

IAPInitializationRunner::Handle IAPInitializationRunner::WhenStable(std::function<void()> action) {
    auto work = std::make_shared<Work>(std::move(action));
    RunWhenStable(work, [](Work& ready) {
        if (auto begin = std::exchange(ready.action, nullptr)) begin();
    });
    return work;
}
