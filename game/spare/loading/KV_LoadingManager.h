// The simplest loading screen: it opens the next scene as soon as all processes are done, and shows no progress.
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
