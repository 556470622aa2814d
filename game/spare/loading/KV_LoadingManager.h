// The simplest loading screen: it opens the next scene as soon as everything is done, and shows nothing of it.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_LoadingManager : public Component {
public:
    std::string sceneToLoad = "Main";
    std::vector<Needed<DoneFlag>> processesToWait;
    FIELDS(KV_LoadingManager, Component, sceneToLoad, processesToWait)
protected:
    void OnFrame() override;
};
