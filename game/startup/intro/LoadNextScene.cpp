#include "game/startup/intro/LoadNextScene.h"
#include "engine/data/Streaming.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/startup/intro/BuildScenes.h"

REGISTER(LoadNextScene);

void LoadNextScene::LoadScene() {
    KV_MainThreadDispatcher::Enqueue([] { Streaming::LoadScene(BuildScenes::GetNext()); });
}
