// The loading screen that waits for every step, however long it takes. The SceneTransitionTracker counts its change of scenes.
#pragma once
#include "engine/data/Streaming.h"
#include "game/startup/loading/LoadingScreen.h"

class SceneLoadingManager : public LoadingScreen {
public:
    bool useStreamedAssets = true;  // opens sceneAssetToLoad; otherwise sceneToLoad
    std::string sceneToLoad;
    SceneMode loadMode = SceneMode::Alone;
    CallList<> onComplete;  // just before the next scene is loaded

    void LoadNextScene();

    FIELDS(SceneLoadingManager, LoadingScreen, useStreamedAssets, sceneToLoad, loadMode, onComplete)
    OPERATIONS(SceneLoadingManager, LoadNextScene)

protected:
    void OnFrame() override;
    bool GivesUp() const override { return false; }
    void Finish() override;

private:
    bool skipFrame = true;  // the first frame lasts as long as building the scene took
};
