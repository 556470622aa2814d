// A pool of several templates: each request gets a copy of one of them at random.
#pragma once
#include "engine/data/StreamedRef.h"
#include "game/core/pools/KV_Pooler.h"

class KV_MultiPoolObject : public KV_Pooler {
public:
    struct PoolObject {
        Ref<Template> objectTemplate;
        StreamedRef<Template> templateReference;  // instead of objectTemplate, for a KV_StreamedMultiPoolObject
        float chance = 1;                         // weight relative to the other templates
        static constexpr Limit limits[] = {{"chance", {0}}};
        FIELDS(PoolObject, NoBase, objectTemplate, templateReference, chance)
    };
    std::vector<PoolObject> templates;
    int poolCapacity = 100, poolBacklog = 0;  // of each template

    void Init();
    void RecycleAll() override { for (auto& pool : pools) if (pool) pool->RecycleAll(); }
    void Clear() override { for (auto& pool : pools) if (pool) pool->Clear(); }
    std::vector<Ref<SceneObject>> ActiveObjects() const override;  // grouped by template
    std::vector<Ref<Template>> Templates() const;
    int Count() const;  // copies in use and idle ones
    int PoolCapacity() const { return poolCapacity; }

    FIELDS(KV_MultiPoolObject, KV_Pooler, templates, poolCapacity, poolBacklog)
    OPERATIONS(KV_MultiPoolObject, RecycleAll, Clear)

protected:
    SceneObject* Take() override;
    Pool* FindPool(const KV_Pooled&) const override;
    void OnDisable() override;

    std::vector<std::unique_ptr<Pool>> pools;  // in the order of templates; null for a missing template

private:
    std::vector<float> chances;
};
