// A pool of copies of one template, such as bullets, hit effects, damage numbers or drops.
#pragma once
#include "game/core/pools/KV_Pooler.h"

class KV_PoolObject : public KV_Pooler {
public:
    Ref<Template> objectTemplate;
    int capacity = 100, backlog = 0;

    void Init();  // makes "backlog" copies in advance; else the first Get() does
    void RecycleAll() override { if (pool) pool->RecycleAll(); }
    void Clear() override { if (pool) pool->Clear(); }
    std::vector<Ref<SceneObject>> ActiveObjects() const override;
    int Count() const { return pool ? pool->ActivesCount() : 0; }
    int Capacity() const { return capacity; }

    FIELDS(KV_PoolObject, KV_Pooler, objectTemplate, capacity, backlog)
    OPERATIONS(KV_PoolObject, RecycleAll, Clear)

protected:
    SceneObject* Take() override;
    Pool* FindPool(const KV_Pooled&) const override { return pool.get(); }
    void OnDisable() override;

private:
    std::unique_ptr<Pool> pool;
};
