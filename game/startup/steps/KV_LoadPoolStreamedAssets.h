// A step of the start-up that fills pools whose templates are streamed, mainly those of enemies.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_StreamedPoolObject;

class KV_LoadPoolStreamedAssets : public Component {
public:
    std::vector<Ref<KV_StreamedPoolObject>> pools;
    Ref<DoneFlag> boolVariableInstancer;
    float maxWaitTime = 30;  // real seconds until it logs that it is still waiting

    FIELDS(KV_LoadPoolStreamedAssets, Component, pools, boolVariableInstancer, maxWaitTime)

protected:
    void OnFirstFrame() override;

private:
    void OnFinishLoad();
    void Complete();
    void WarnOfWait() const;

    int count = 0;  // pools that have finished, successfully or not
    bool completed = false;
};
