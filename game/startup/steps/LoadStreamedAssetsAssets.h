// A step of the start-up that loads the templates without which a level can't begin. It waits for all of them; only the loading
// screen may decide to continue without them.
#pragma once
#include "engine/shared/SceneLocal.h"

class LoadAssetTemplate;

class LoadStreamedAssetsAssets : public Component {
public:
    Ref<DoneFlag> boolVariableInstancer;
    std::vector<Ref<LoadAssetTemplate>> assets;
    float maxWaitTime = 30;  // real seconds until it logs that it is still waiting

    FIELDS(LoadStreamedAssetsAssets, Component, boolVariableInstancer, assets, maxWaitTime)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
    bool HasAll() const;
};
