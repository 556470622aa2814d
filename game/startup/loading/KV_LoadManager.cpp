/*
 * Tells the listeners that loading is over before it starts to open the scene.
 */
#include "game/startup/loading/KV_LoadManager.h"
#include "engine/data/Registry.h"
#include "game/startup/scenes/KeepLoading.h"

REGISTER(KV_LoadManager);

void KV_LoadManager::LoadMainScene() {
    onFinishLoading.Invoke();
    KeepLoading([scene = sceneAssetToLoad] { return Streaming::LoadScene(scene); });
}
