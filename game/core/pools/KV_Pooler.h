// Base class of object pools: assets that hand out copies of templates and take them back, so that nothing needs to be made or
// destroyed during a battle. To return a copy, call Recycle() or just deactivate it.
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/KV_Pooled.h"

class KV_Pooler : public ConfigAsset {
public:
    bool useCustomScene = false;  // idle copies are kept in a scene of their own, "POOL: " and sceneName
    std::string sceneName;
    std::function<void(SceneObject&)> OnCreate, BeforeDestroy;

    /// An active copy, or null if there is none to give.
    SceneObject* Get() { return Take(); }
    /// The same, with its place and turn. The copy is enabled before it is moved there.
    SceneObject* Get(Vector3 position, const Quaternion& turn = {1, 0, 0, 0});
    void Recycle(SceneObject*);  // does nothing for copies of other pools
    void Recycle(KV_Pooled&);
    void Remove(SceneObject*);

    virtual void RecycleAll() = 0;
    virtual void RecycleAllBut(std::span<const Ref<SceneObject>> spared);
    virtual void Clear() = 0;
    virtual std::vector<Ref<SceneObject>> ActiveObjects() const = 0;

    FIELDS(KV_Pooler, ConfigAsset, useCustomScene, sceneName)

protected:
    using Pool = KV_DynamicPool<KV_Pooled>;

    virtual SceneObject* Take() = 0;
    virtual Pool* FindPool(const KV_Pooled&) const = 0;  // the pool of its template; null while that pool is being made
    std::unique_ptr<Pool> MakePool(const Template&, int capacity, int backlog);
    static SceneObject* TakeFrom(Pool*);
    static void AddActives(const Pool*, std::vector<Ref<SceneObject>>&);

private:
    KV_Pooled* Copy(const Template&);
    void TakeBack(KV_Pooled&);
    void End(KV_Pooled&);
    Scene& FindScene() const;
};
