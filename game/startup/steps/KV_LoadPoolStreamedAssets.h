// A step of the start-up: pools whose templates are streamed, above all the enemies.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_StreamedPoolObject;

class KV_LoadPoolStreamedAssets : public Component {
public:
    std::vector<Ref<KV_StreamedPoolObject>> pools;
    Ref<DoneFlag> boolVariableInstancer;
    float maxWaitTime = 30;  // real seconds; then it says that it still waits

    FIELDS(KV_LoadPoolStreamedAssets, Component, pools, boolVariableInstancer, maxWaitTime)

protected:
    void OnFirstFrame() override;

private:
    void OnFinishLoad();
    void Complete();
    void WarnOfWait() const;

    int count = 0;  // pools that have finished, well or not
    bool completed = false;
};
