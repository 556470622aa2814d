/*
 * Keeps one pool for each template and, for all pools together, one set of the copies that are
 * handed out. SpawnObject() finds or makes the pool, takes a copy that isn't in the set, enters it
 * and enables it; ReleaseObject() disables the copy and strikes it out. Being in the set is what
 * counts as in use, so a copy that is merely deactivated isn't returned. The set and the pools'
 * lists must therefore change together.
 */
#include "game/core/pools/PoolManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

REGISTER(PoolManager);

// The pools are held by pointer, so the result stays valid while other pools are added, until its
// own pool is reset.
PoolManager::Pool* PoolManager::Find(const Ref<Template>& from) {
    auto found = std::ranges::find(pools, from, [](auto& pool) { return pool->objectTemplate; });
    return found == pools.end() ? nullptr : found->get();
}

int PoolManager::CountSpawned(const Pool& pool) const {
    return int(std::ranges::count_if(pool.copies, [&](auto& copy) { return spawned.contains(copy); }));
}

Ref<SceneObject> PoolManager::Add(Pool& pool) {
    SceneObject& object = pool.objectTemplate->Instantiate(pool.parent.Get());
    object.SetActive(false);
    // The root, if set, replaces the parent that was given to WarmPool().
    if (root) object.SetParent(root.Get());
    return pool.copies.emplace_back(&object);
}

/// A copy that isn't in use, made if there is none. Copies that were destroyed together with their parent are forgotten.
Ref<SceneObject> PoolManager::FindFree(Pool& pool) {
    // A destroyed copy is struck from both the list and the set. The comma makes the condition
    // true whatever erase() returns.
    std::erase_if(pool.copies, [&](auto& copy) { return !copy && (spawned.erase(copy), true); });
    for (std::size_t i = 0, count = pool.copies.size(); i < count; ++i) {
        // With three copies and last = 0 the order is 1, 2, 0. The remainder also brings the index
        // back into range after copies were forgotten: last = 4 with three copies gives 2. An
        // empty pool skips the loop, so there is no division by zero.
        pool.last = (pool.last + 1) % count;
        if (!spawned.contains(pool.copies[pool.last])) return pool.copies[pool.last];
    }
    return Add(pool);
}

void PoolManager::WarmPool(const Ref<Template>& from, int size, SceneObject* parent) {
    auto self = Instance();
    if (self->Find(from)) throw std::logic_error("Pool for template " + from->name + " has already been created");
    Pool& pool = *self->pools.emplace_back(std::make_unique<Pool>(Pool{from, parent, {}, 0}));
    for (int i = 0; i < size; ++i) self->Add(pool);
    self->isDirty = true;
}

SceneObject* PoolManager::SpawnObject(const Ref<Template>& from, Vector3 position, const Quaternion& turn) {
    auto self = Instance();
    if (!self->Find(from)) WarmPool(from, 1);
    Ref<SceneObject> copy = self->FindFree(*self->Find(from));
    // It is entered before it is enabled, so that code which runs on enabling and spawns the same
    // template can't get this copy again.
    self->spawned.insert(copy);
    self->isDirty = true;
    copy->SetTurn(turn);
    copy->SetPosition(position);
    copy->SetActive(true);
    return copy.Get();
}

void PoolManager::ReleaseObject(SceneObject* object) {
    if (!object) return;
    // This happens to objects of no pool as well. A copy is still marked as in use meanwhile, so a
    // spawn during its deactivation can't take it.
    object->SetActive(false);
    auto self = Instance();
    if (self && self->spawned.erase(object)) self->isDirty = true;
}

void PoolManager::ReleaseAllObjects() {
    auto self = Instance();
    // It goes through a duplicate of the list, because code that runs on deactivation may spawn
    // and so change the original.
    for (std::size_t i = 0; i < self->pools.size(); ++i)
        for (auto& copy : std::vector(self->pools[i]->copies)) ReleaseObject(copy.Get());
}

void PoolManager::ReleaseAllObjects(const Ref<Template>& from) {
    auto self = Instance();
    if (Pool* pool = self->Find(from))
        for (auto& copy : std::vector(pool->copies))
            if (self->spawned.contains(copy)) ReleaseObject(copy.Get());
}

int PoolManager::GetAmountSpawned(const Ref<Template>& from) {
    auto self = Instance();
    Pool* pool = self->Find(from);
    return pool ? self->CountSpawned(*pool) : 0;
}

// Copies that are in use stay as they are in the scene. Releasing one later just deactivates it.
void PoolManager::ResetPoolManager() {
    auto self = Instance();
    self->pools.clear();
    self->spawned.clear();
}

void PoolManager::ResetPoolManager(const Ref<Template>& from) {
    // This must come first, as the copies are found through the pool that is removed next.
    ReleaseAllObjects(from);
    std::erase_if(Instance()->pools, [&](auto& pool) { return pool->objectTemplate == from; });
}

bool PoolManager::Warmed(const Ref<Template>& from) { return Instance()->Find(from); }
bool PoolManager::Spawned(const SceneObject* object) {
    // The set's keys refer to non-const objects. The object is only looked up, not changed.
    return object && Instance()->spawned.contains(const_cast<SceneObject*>(object));
}

void PoolManager::PrintStatus() const {
    for (auto& pool : pools)
        Log::Info("Object Pool for Template: {} In Use: {} Total {}", pool->objectTemplate->name, CountSpawned(*pool), pool->copies.size());
}

void PoolManager::OnFrame() {
    // The flag is cleared only while logging is on, so changes made before logStatus was set are
    // still reported once it is.
    if (logStatus && std::exchange(isDirty, false)) PrintStatus();
}
