// Fills pools when a scene begins, and empties them when it ends.
#pragma once
#include "game/core/pools/KV_PoolObject.h"

class KV_PoolInitializer : public Component {
public:
    std::vector<Ref<KV_PoolObject>> pools;
    FIELDS(KV_PoolInitializer, Component, pools)

protected:
    void OnCreate() override;
    void OnDestroy() override;
};
