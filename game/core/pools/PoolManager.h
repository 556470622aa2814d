// A simpler pool for code that has only a template and no pool asset. It keeps as many copies as were ever in use at once.
//   SceneObject* bar = PoolManager::SpawnObject(barTemplate);  ...  PoolManager::ReleaseObject(bar);
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/Singleton.h"
#include <unordered_set>

class PoolManager : public Singleton<PoolManager> {
public:
    bool logStatus = false;
    Ref<SceneObject> root;  // the parent of all copies, if it is set

    /// Makes copies of a template in advance. Throws if the template already has a pool.
    static void WarmPool(const Ref<Template>&, int size, SceneObject* parent = nullptr);
    /// Hands out a copy. It is moved to its place before it is enabled.
    static SceneObject* SpawnObject(const Ref<Template>&, Vector3 position = {}, const Quaternion& turn = {1, 0, 0, 0});
    static void ReleaseObject(SceneObject*);
    static void ReleaseAllObjects();
    static void ReleaseAllObjects(const Ref<Template>&);
    static int GetAmountSpawned(const Ref<Template>&);
    static void ResetPoolManager();  // forgets all copies without destroying them
    static void ResetPoolManager(const Ref<Template>&);
    static bool Warmed(const Ref<Template>&);
    static bool Spawned(const SceneObject*);

    void PrintStatus() const;

    FIELDS(PoolManager, Singleton<PoolManager>, logStatus, root)
    OPERATIONS(PoolManager, PrintStatus)

protected:
    void OnFrame() override;

private:
    struct Pool {
        Ref<Template> objectTemplate;
        Ref<SceneObject> parent;
        std::vector<Ref<SceneObject>> copies;
        std::size_t last = 0;  // the search for a free copy starts after this index
    };
    Ref<SceneObject> Add(Pool&);
    Ref<SceneObject> FindFree(Pool&);
    Pool* Find(const Ref<Template>&);
    int CountSpawned(const Pool&) const;

    std::vector<std::unique_ptr<Pool>> pools;
    std::unordered_set<Ref<SceneObject>> spawned;
    bool isDirty = false;
};
