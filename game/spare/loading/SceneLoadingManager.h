// The loading screen that waits for every step, however long it takes. The change of scene counts as a transition.
#pragma once
#include "engine/data/Streaming.h"
#include "game/startup/loading/LoadingScreen.h"

class SceneLoadingManager : public LoadingScreen {
public:
    bool useStreamedAssets = true;  // else it opens sceneToLoad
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
    bool skipFrame = true;  // the first one is as long as the scene took to build
};
