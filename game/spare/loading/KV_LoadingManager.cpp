/*
 * Polls the done flags every frame and requests the scene once; an empty list counts as done.
 */
#include "game/spare/loading/KV_LoadingManager.h"
#include "engine/data/Streaming.h"

REGISTER(KV_LoadingManager);

void KV_LoadingManager::OnFrame() {
    if (!std::ranges::all_of(processesToWait, [](auto& flag) { return flag->GetValue(); })) return;
    Streaming::LoadScene(sceneToLoad);
    SetEnabled(false);  // the load takes a frame
}
