/*
 * Invokes onComplete and then loads the next scene through the tracker, when the base class's
 * loading has finished.
 */
#include "game/spare/loading/SceneLoadingManager.h"
#include "game/startup/scenes/SceneTransitionTracker.h"

REGISTER(SceneLoadingManager);

void SceneLoadingManager::OnFrame() {
    // The exchange yields true just once, so only the first frame is dropped.
    if (!std::exchange(skipFrame, false)) LoadingScreen::OnFrame();
}

void SceneLoadingManager::Finish() {
    onComplete.Invoke();
    LoadNextScene();
}

void SceneLoadingManager::LoadNextScene() {
    std::string scene = useStreamedAssets ? sceneAssetToLoad.GetKey() : sceneToLoad;
    SceneTransitionTracker::Track([&] { return Streaming::LoadScene(scene, loadMode); });
}
