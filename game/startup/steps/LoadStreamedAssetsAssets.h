// A step of the start-up: the templates that a level can't begin without. It waits for all of them; the loading screen has the
// last word about how long.
#pragma once
#include "engine/shared/SceneLocal.h"

class LoadAssetTemplate;

class LoadStreamedAssetsAssets : public Component {
public:
    Ref<DoneFlag> boolVariableInstancer;
    std::vector<Ref<LoadAssetTemplate>> assets;
    float maxWaitTime = 30;  // real seconds; then it says that it still waits

    FIELDS(LoadStreamedAssetsAssets, Component, boolVariableInstancer, assets, maxWaitTime)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
    bool HasAll() const;
};
