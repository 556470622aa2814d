// A pool that picks one of several templates by chance at every request.
#pragma once
#include "game/core/pools/KV_Pooler.h"

class KV_MultiPoolObject : public KV_Pooler {
public:
    struct PoolObject {
        Ref<Template> objectTemplate;
        float chance = 1;  // against the others'
        FIELDS(PoolObject, NoBase, objectTemplate, chance)
    };
    std::vector<PoolObject> templates;
    int poolCapacity = 100, poolBacklog = 0;  // of each template

    void Init();
    void RecycleAll() override { for (auto& pool : pools) if (pool) pool->RecycleAll(); }
    void Clear() override { for (auto& pool : pools) if (pool) pool->Clear(); }
    std::vector<Ref<SceneObject>> ActiveObjects() const override;  // template by template
    std::vector<Ref<Template>> Templates() const;
    int Count() const;  // active and idle ones
    int PoolCapacity() const { return poolCapacity; }

    FIELDS(KV_MultiPoolObject, KV_Pooler, templates, poolCapacity, poolBacklog)
    OPERATIONS(KV_MultiPoolObject, Init, RecycleAll, Clear)

protected:
    SceneObject* Take() override;
    Pool* FindPool(const KV_Pooled&) const override;
    void OnDisable() override;

private:
    std::vector<std::unique_ptr<Pool>> pools;  // as the templates; none where one is missing
};
