// A pool of several streamed templates, which can let go of them again: the props along the road.
#pragma once
#include "game/core/pools/KV_MultiPoolObject.h"

class KV_StreamedMultiPoolObject : public KV_MultiPoolObject {
public:
    bool useLocalFallback = true;

    /// Ready hears whether every template came. Without some of them the pool gives nothing for their share of requests.
    Task<> Init(std::function<void(bool)> ready = {});
    Task<> InitAsync();
    Task<> UnloadPoolAsync(bool clearDependencyCache = false);
    Task<> ResetPool(bool fullUnload = false, std::function<void()> ready = {});
    Task<> ResetAndInit(bool fullUnload = false, std::function<void(bool)> ready = {});

    FIELDS(KV_StreamedMultiPoolObject, KV_MultiPoolObject, useLocalFallback)
    OPERATIONS(KV_StreamedMultiPoolObject, RecycleAll, Clear)

protected:
    void OnEnable() override;
    SceneObject* Take() override { return pools.empty() ? nullptr : KV_MultiPoolObject::Take(); }

private:
    Task<> Load(std::size_t entry);
    bool HasAll() const;
    bool isInitializing = false;
};
