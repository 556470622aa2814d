/*
 * Queues the change of scene; the next scene is picked when the queued call runs, not when
 * LoadScene() is called.
 */
#include "game/startup/intro/LoadNextScene.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/startup/intro/BuildScenes.h"
#include "game/startup/scenes/KeepLoading.h"

REGISTER(LoadNextScene);

void LoadNextScene::LoadScene() {
    KV_MainThreadDispatcher::Enqueue([] { KeepLoading([next = BuildScenes::GetNext()] { return Streaming::LoadScene(next); }); });
}
