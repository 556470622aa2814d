// A pool of several templates that are loaded on request and can be unloaded again, such as the props along the road.
#pragma once
#include "game/core/pools/KV_MultiPoolObject.h"

class KV_StreamedMultiPoolObject : public KV_MultiPoolObject {
public:
    bool useLocalFallback = true;

    /// Loads the templates, then calls "ready" with whether all have arrived. Requests that fall to a missing one get nothing.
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
