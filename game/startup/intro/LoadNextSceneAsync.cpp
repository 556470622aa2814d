/*
 * Loads a scene up to the point where it only waits for activation, and activates it on request.
 * Load() and Show() are separate routines that meet in asyncLoad: the first fills it and announces
 * it, the second waits for enough progress, activates it and starts over after a failure.
 */
#include "game/startup/intro/LoadNextSceneAsync.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/startup/intro/BuildScenes.h"
#include "game/startup/scenes/SceneTransitionTracker.h"

REGISTER(LoadNextSceneAsync);

/// The progress of a load that only waits for its activation.
static constexpr float loadedFraction = 0.9f;

void LoadNextSceneAsync::OnFirstFrame() { LoadSceneAsync(BuildScenes::GetActiveIndex() + 1); }

void LoadNextSceneAsync::LoadSceneAsync(int index) {
    StopRoutine(load);
    // Kept after this call, because Show() loads the same index again after a failure.
    buildIndex = index;
    load = StartRoutine(Load());
}

void LoadNextSceneAsync::ActivateLoadedScene(float delay) {
    StopRoutine(show);
    show = StartRoutine(Show(delay));
}

Routine LoadNextSceneAsync::Load() {
    std::string scene = BuildScenes::Get(buildIndex);
    asyncLoad = SceneTransitionTracker::Track([&] { return Streaming::LoadScene(scene, SceneMode::Alone, true); });
    while (!asyncLoad.IsDone() && asyncLoad.GetFraction() < loadedFraction) co_await NextFrame{};
    // Only a load that still waits for its activation is announced. The queued call may run after
    // this component is gone, so it checks its reference first.
    if (!asyncLoad.IsDone()) KV_MainThreadDispatcher::Enqueue([self = Ref(this)] { if (self) self->TellLoaded(); });
}

void LoadNextSceneAsync::TellLoaded() {
    Message("NEXT SCENE IS READY!!!");
    onSceneLoaded.Invoke();
}

Routine LoadNextSceneAsync::Show(float delay) {
    co_await Seconds{delay};
    while (asyncLoad.GetFraction() < loadedFraction) {
        Message("NEXT SCENE STILL NOT LOADED -> " + NumberText(double(asyncLoad.GetFraction() * 100)) + "%");
        co_await NextFrame{};
    }
    KV_MainThreadDispatcher::Enqueue([self = Ref(this)] { if (self) self->Activate(); });
    while (!asyncLoad.IsDone()) co_await NextFrame{};
    if (asyncLoad.HasSucceeded()) {
        Message("NEXT SCENE ACTIVATED!!!");
        co_return;
    }
    Log::Error("The next scene can't be loaded: {}", asyncLoad.GetError());
    co_await RealSeconds{2};
    // Replaces the load routine but not this one, which goes on to wait for the new load and
    // activates it without another delay.
    LoadSceneAsync(buildIndex);
    co_await Show(0);
}

void LoadNextSceneAsync::Activate() {
    Message("NEXT SCENE -> SHOW!!!!");
    asyncLoad.Activate();
}

void LoadNextSceneAsync::Message(const std::string& text) const {
    if (debugON) Log::Info("SCENE LOADER : {}", text);
}
