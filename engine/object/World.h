// All scenes with their objects: making and destroying them, finding them, and the passes of a frame over their
// components. The application calls the passes, in the order that Application::Step() shows.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ComponentIndex.h"
#include "engine/object/Query.h"
#include "engine/object/Statics.h"
#include <array>

/// A set of objects that come and go together.
class Scene : public Object {
public:
    std::string name;
    std::string Describe() const override { return name; }
    std::span<const std::shared_ptr<SceneObject>> GetRoots() const { return roots; }

private:
    friend class World;
    friend class SceneObject;
    std::vector<std::shared_ptr<SceneObject>> roots;
};

class World {
public:
    World();
    ~World();

    // ---- scenes
    Scene& CreateScene(std::string name);
    Scene* FindScene(std::string_view name) const;  // the latest of that name
    std::span<const std::shared_ptr<Scene>> GetScenes() const { return scenes; }
    Scene& GetActiveScene() const { return *active; }  // new objects without a parent go there
    void SetActiveScene(Scene& scene) { active = &scene; }
    void Unload(Scene&);  // destroys its objects; the scene for kept objects stays
    void MoveToScene(SceneObject&, Scene&);
    void Keep(SceneObject&);  // makes it a root that outlives the scenes

    // ---- objects
    /// An empty object, active, with the world's origin or its parent's as its place.
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    /// Creates an object whose components don't run before Wake(). So a whole tree can be built before any of it starts.
    SceneObject& CreateAsleep(std::string name, SceneObject* parent = nullptr);
    Component& AddAsleep(SceneObject&, std::shared_ptr<Object> component);
    void Wake(SceneObject& root) { Wake(std::array{&root}); }
    void Wake(std::span<SceneObject* const> roots);  // OnCreate() runs for all before any OnEnable()

    /// Searches and references stop finding it at once. Its OnDisable() and OnDestroy() are called at the end of the frame.
    void Destroy(SceneObject&);
    void Destroy(Component&);
    void DestroyChildren(SceneObject&);

    // ---- finding: in the order in which the scenes hold them
    template <class T> T* Find(bool withInactive = false) const;
    template <class T> std::vector<T*> FindAll(bool withInactive = false) const;
    /// All active ones for which isWanted(one) is true. Cheaper than filtering the other FindAll(), which sorts all that it finds.
    template <class T, std::predicate<T&> Wanted> std::vector<T*> FindAll(Wanted isWanted) const;
    SceneObject* FindObject(std::string_view path) const;  // "Hud/Title"; the first name is a root of any scene

    // ---- the passes of a frame
    void RunFirstFrames();
    void RunSteps() { Run(steps); }
    void RunFrames() { Run(frames); }
    void RunAfterFrames() { Run(afterFrames); }
    void BuryDead();  // gives destroyed objects and components their last calls

    void TellPause(bool isPaused);
    void TellFocus(bool hasFocus);
    void TellQuit();

private:
    friend SceneObject;
    friend Component;
    using Moment = void (Component::*)();
    /// The components that a pass calls, by order and age.
    struct Pass {
        Component::Wants want;
        Moment call;
        std::vector<Component*> all, joining;
        bool hasLeft = false;
    };
    struct Dead {
        std::shared_ptr<Object> object, keepsAlive;
    };

    void Activate(std::span<SceneObject* const>);
    void Deactivate(SceneObject&);
    void Start(Component&);
    void Stop(Component&);
    void Run(Pass&);
    void Settle(Pass&);
    void Join(Component&);
    void Call(Component&, Moment, const char* name);
    void Gather(SceneObject&);
    template <class T, class Wanted> std::vector<Component*> Gather(Wanted isWanted) const;
    void SortByRank(std::vector<Component*>&) const;
    template <class Act> static void EachBelow(SceneObject&, Act act);

    std::vector<std::shared_ptr<Scene>> scenes;  // the first one holds what outlives the others
    Scene* active = nullptr;
    Pass steps{Component::Step, &Component::OnStep, {}, {}}, frames{Component::Frame, &Component::OnFrame, {}, {}},
        afterFrames{Component::AfterFrame, &Component::OnAfterFrame, {}, {}};
    std::vector<Ref<Component>> starting;  // waiting for their first frame
    std::vector<Ref<Component>> changing;  // a stack, since one activation or deactivation may cause others
    std::vector<Dead> dead;
    std::uint32_t nextAge = 0;
    ComponentIndex index;
    mutable std::uint32_t searches = 0;
};

inline World& TheWorld() { return Statics<World>(); }

/// Short forms, since components destroy things so often.
inline void Destroy(SceneObject& object) { TheWorld().Destroy(object); }
inline void Destroy(Component& component) { TheWorld().Destroy(component); }

template <class T, class Wanted>
std::vector<Component*> World::Gather(Wanted isWanted) const {
    std::vector<Component*> found;
    index.Each<T>([&](Component& one) {
        if (isWanted(one)) found.push_back(&one);
    });
    if (found.size() > 1) SortByRank(found);
    return found;
}

template <class T>
T* World::Find(bool withInactive) const {
    auto found = Gather<T>([=](Component& one) { return withInactive || one.IsActiveAndEnabled(); });
    return found.empty() ? nullptr : As<T>(found.front());
}

template <class T>
std::vector<T*> World::FindAll(bool withInactive) const {
    std::vector<T*> found;
    for (Component* one : Gather<T>([=](Component& one) { return withInactive || one.IsActiveAndEnabled(); })) found.push_back(As<T>(one));
    return found;
}

template <class T, std::predicate<T&> Wanted>
std::vector<T*> World::FindAll(Wanted isWanted) const {
    std::vector<T*> found;
    for (Component* one : Gather<T>([&](Component& one) { return one.IsActiveAndEnabled() && isWanted(*As<T>(&one)); })) found.push_back(As<T>(one));
    return found;
}

template <class T>
T& SceneObject::Add() {
    T* component = new T;
    TheWorld().AddAsleep(*this, Hold(component));
    TheWorld().Wake(*this);
    return *component;
}
