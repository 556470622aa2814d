/*
 * Builds its pool by Init or at the first request and, when disabled, destroys the copies before
 * dropping it, so that a later request starts anew.
 */
#include "game/core/pools/KV_PoolObject.h"
#include "engine/data/Registry.h"

REGISTER(KV_PoolObject);

void KV_PoolObject::Init() {
    if (!pool && objectTemplate) pool = MakePool(*objectTemplate, capacity, backlog);
}

SceneObject* KV_PoolObject::Take() {
    Init();
    return TakeFrom(pool.get());
}

std::vector<Ref<SceneObject>> KV_PoolObject::ActiveObjects() const {
    std::vector<Ref<SceneObject>> all;
    AddActives(pool.get(), all);
    return all;
}

void KV_PoolObject::OnDisable() {
    Clear();
    pool = nullptr;
}
