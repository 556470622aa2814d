// An asset that hands out copies of templates and takes them back, so that nothing is made and destroyed in the heat of
// a battle. Whoever got a copy returns it with Recycle, or just deactivates it.
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/KV_Pooled.h"

class KV_Pooler : public ConfigAsset {
public:
    bool useCustomScene = false;  // idle copies lie in a scene of their own: "POOL: " and its name
    std::string sceneName;
    std::function<void(SceneObject&)> OnCreate, BeforeDestroy;

    /// An active copy, or none if there is nothing to give.
    SceneObject* Get() { return Take(); }
    /// The copy is enabled first and placed afterwards.
    SceneObject* Get(Vector3 position, const Quaternion& turn = {1, 0, 0, 0});
    void Recycle(SceneObject*);  // copies of other pools are ignored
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
    virtual Pool* FindPool(const KV_Pooled&) const = 0;  // of its template; none while that is being built
    std::unique_ptr<Pool> MakePool(const Template&, int capacity, int backlog);
    static SceneObject* TakeFrom(Pool*);
    static void AddActives(const Pool*, std::vector<Ref<SceneObject>>&);

private:
    KV_Pooled* Copy(const Template&);
    void TakeBack(KV_Pooled&);
    void End(KV_Pooled&);
    Scene& FindScene() const;
};
