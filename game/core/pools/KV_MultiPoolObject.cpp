/*
 * Keeps a pool for each template and draws by weight which one serves a request. The pools are
 * built by Init or the first request and dropped when the component is disabled, so changed
 * templates or chances count only after that. Pools, chances and templates share their indices, so
 * templates must not be reordered while pools exist.
 */
#include "game/core/pools/KV_MultiPoolObject.h"
#include "engine/data/Registry.h"
#include "game/core/library/KV_Utility.h"

REGISTER(KV_MultiPoolObject);

void KV_MultiPoolObject::Init() {
    if (!pools.empty()) return;
    chances.clear();
    for (auto& one : templates) chances.push_back(one.chance);
    for (auto& one : templates)
        pools.push_back(one.objectTemplate ? MakePool(*one.objectTemplate, poolCapacity, poolBacklog) : nullptr);
}

SceneObject* KV_MultiPoolObject::Take() {
    Init();
    int picked = KV_Utility::RandomIndex(chances);
    return picked < 0 ? nullptr : TakeFrom(pools[picked].get());
}

KV_Pooler::Pool* KV_MultiPoolObject::FindPool(const KV_Pooled& pooled) const {
    for (std::size_t i = 0; i < pools.size(); ++i)
        if (pools[i] && templates[i].objectTemplate == pooled.Template) return pools[i].get();
    return nullptr;
}

std::vector<Ref<SceneObject>> KV_MultiPoolObject::ActiveObjects() const {
    std::vector<Ref<SceneObject>> all;
    for (auto& pool : pools) AddActives(pool.get(), all);
    return all;
}

std::vector<Ref<Template>> KV_MultiPoolObject::Templates() const {
    std::vector<Ref<Template>> all;
    for (auto& one : templates) all.push_back(one.objectTemplate);
    return all;
}

int KV_MultiPoolObject::Count() const {
    int count = 0;
    for (auto& pool : pools) count += pool ? pool->Count() : 0;
    return count;
}

void KV_MultiPoolObject::OnDisable() {
    // Must come first: a pool that is merely dropped doesn't destroy its copies.
    Clear();
    pools.clear();
}
