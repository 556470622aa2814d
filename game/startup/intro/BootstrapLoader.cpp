#include "game/startup/intro/BootstrapLoader.h"
#include "engine/system/Log.h"
#include "game/startup/scenes/KeepLoading.h"
#include "game/startup/scenes/SceneTransitionTracker.h"

REGISTER(BootstrapLoader);

/// The label is never released: later scenes find its assets in memory. Without it the game still has its own copies, so
/// that a failure is no reason to keep the player out.
Routine BootstrapLoader::Load() {
    Log::Info("Loading shared assets Events...");
    auto shared = Streaming::LoadLabel<ConfigAsset>(sharedEventsLabel);
    co_await Until([&] { return shared.IsDone(); });
    if (shared.HasSucceeded()) Log::Info("SharedAssets Events Loaded. Now loading main scene...");
    else Log::Error("Failed to load shared assets Events!");
    KeepLoading([scene = sceneToLoad] { return SceneTransitionTracker::Track([&] { return Streaming::LoadScene(scene); }); });
}
