/*
 * Supplies what a KV_DynamicPool leaves open: how a copy is made, activated, put away and
 * destroyed. MakePool passes these steps to the pool, which calls them as copies come and go. Each
 * copy carries a KV_Pooled that names its pooler and template, and by these Recycle and Remove
 * find the right pool again.
 */
#include "game/core/pools/KV_Pooler.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"

REGISTER(KV_Pooler);

SceneObject* KV_Pooler::Get(Vector3 position, const Quaternion& turn) {
    SceneObject* object = Get();
    if (!object) return nullptr;
    object->SetTurn(turn);
    object->SetPosition(position);
    return object;
}

void KV_Pooler::Recycle(SceneObject* object) {
    if (KV_Pooled* pooled = object ? object->Get<KV_Pooled>() : nullptr) Recycle(*pooled);
}
// A copy that belongs to another pooler is ignored.
void KV_Pooler::Recycle(KV_Pooled& pooled) {
    Pool* pool = pooled.Pooler == this ? FindPool(pooled) : nullptr;
    if (pool) pool->Recycle(pooled);
}
void KV_Pooler::Remove(SceneObject* object) {
    KV_Pooled* pooled = object ? object->Get<KV_Pooled>() : nullptr;
    if (pooled && pooled->Pooler == this)
        if (Pool* pool = FindPool(*pooled)) pool->Remove(*pooled);
}
void KV_Pooler::RecycleAllBut(std::span<const Ref<SceneObject>> spared) {
    // ActiveObjects returns a list of its own, so recycling doesn't disturb the loop.
    for (auto& object : ActiveObjects())
        if (!Contains(spared, object)) Recycle(object.Get());
}

// The functions keep this and a reference to the template, so the pool must not outlive either.
std::unique_ptr<KV_Pooler::Pool> KV_Pooler::MakePool(const Template& from, int capacity, int backlog) {
    return std::make_unique<Pool>(
        capacity, backlog, [this, &from] { return Copy(from); }, [this](KV_Pooled& one) { End(one); },
        [](KV_Pooled& one) { one.GetObject().SetActive(true); }, [this](KV_Pooled& one) { TakeBack(one); });
}

KV_Pooled* KV_Pooler::Copy(const Template& from) {
    SceneObject& object = from.Instantiate();
    auto& pooled = object.Add<KV_Pooled>();
    if (useCustomScene) TheWorld().MoveToScene(object, FindScene());
    pooled.Pooler = this;
    pooled.Template = const_cast<Template*>(&from);
    // The copy has no place in the pool yet, so recycling it from OnCreate does nothing.
    if (OnCreate) OnCreate(object);
    return &pooled;
}

void KV_Pooler::TakeBack(KV_Pooled& pooled) {
    SceneObject& object = pooled.GetObject();
    if (useCustomScene && !object.GetParent()) TheWorld().MoveToScene(object, FindScene());
    // This makes KV_Pooled call Recycle again, which does nothing, since the pool has already
    // moved the copy to the idle ones.
    object.SetActive(false);
}

void KV_Pooler::End(KV_Pooled& pooled) {
    // Set before Destroy, the flag stops KV_Pooled from calling back into the pool, and a second
    // End from destroying twice.
    if (std::exchange(pooled.IsBeingDestroyedByPool, true)) return;
    if (BeforeDestroy) BeforeDestroy(pooled.GetObject());
    Destroy(pooled.GetObject());
}

// Poolers with the same sceneName share a scene, which the first of them creates.
Scene& KV_Pooler::FindScene() const {
    std::string name = "POOL: " + (sceneName.empty() ? "General" : sceneName);
    Scene* known = TheWorld().FindScene(name);
    return known ? *known : TheWorld().CreateScene(name);
}

SceneObject* KV_Pooler::TakeFrom(Pool* pool) {
    KV_Pooled* pooled = pool ? pool->Get() : nullptr;
    return pooled ? &pooled->GetObject() : nullptr;
}

void KV_Pooler::AddActives(const Pool* pool, std::vector<Ref<SceneObject>>& all) {
    if (!pool) return;
    for (auto& pooled : pool->Actives()) all.emplace_back(&pooled->GetObject());
}
