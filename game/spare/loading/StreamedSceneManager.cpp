/*
 * Keeps a count of tabs for each template key, and the presence of a key is what marks its
 * template as loaded. A load suspends until streaming ends, then instantiates, counts the tab and
 * calls back.
 */
#include "game/spare/loading/StreamedSceneManager.h"
#include "engine/system/Log.h"

REGISTER(StreamedSceneManager);

void StreamedSceneManager::OnCreate() { TheWorld().Keep(GetObject()); }

Task<> StreamedSceneManager::LoadSceneForTab(StreamedRef<Template> reference, std::function<void()> onComplete) {
    if (!IsSceneLoaded(reference)) {
        auto load = Streaming::Load(reference);
        if (load.IsValid()) co_await load.GetEnd();
        if (!load.HasSucceeded()) {
            if (load.GetError().empty()) Log::Error("Failed to load scene: {}", reference.GetKey());
            else Log::Error("Error loading scene {}: {}", reference.GetKey(), load.GetError());
            // A failed load is not counted, and onComplete isn't called.
            co_return;
        }
        // Asked again after the wait, since another tab may have finished the same load meanwhile;
        // otherwise there would be two instances.
        if (!IsSceneLoaded(reference)) load.GetResult()->Instantiate().name = reference.GetKey() + "_Instance";
    }
    ++users[reference.GetKey()];
    if (onComplete) onComplete();
}

/// Forgets a template when its last tab goes. The instance stays in the scene.
void StreamedSceneManager::UnloadSceneForTab(const StreamedRef<Template>& reference) {
    auto known = users.find(reference.GetKey());
    if (known != users.end() && --known->second <= 0) users.erase(known);
}
