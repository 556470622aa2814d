#include "game/startup/loading/KV_LoadManager.h"
#include "engine/data/Streaming.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"

REGISTER(KV_LoadManager);

void KV_LoadManager::LoadMainScene() {
    onFinishLoading.Invoke();
    auto load = Streaming::LoadScene(sceneAssetToLoad);
    load.OnEnd([self = Ref(this), load] {
        if (load.HasSucceeded()) return;
        Log::Error("[KV_LoadManager] {}", load.GetError());
        if (self) self->TryAgain();
    });
}

/// Without the next scene there is no game, so a load that failed is not the last word.
void KV_LoadManager::TryAgain() {
    After(this, 2, Clock::Real, [this] { SetEnabled(true); });
}
