#include "engine/object/World.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include <algorithm>

World::World() { active = &CreateScene("Kept"); }

World::~World() {
    for (Pass* pass : {&steps, &frames, &afterFrames}) {
        pass->all.clear();
        pass->joining.clear();
    }
}

// ---- scenes

Scene& World::CreateScene(std::string name) {
    Scene& scene = *scenes.emplace_back(std::make_shared<Scene>());
    scene.name = std::move(name);
    return scene;
}

Scene* World::FindScene(std::string_view name) const {
    auto found = std::ranges::find(scenes.rbegin(), scenes.rend(), name, [](auto& scene) { return scene->name; });
    return found == scenes.rend() ? nullptr : found->get();
}

void World::Unload(Scene& scene) {
    if (&scene == scenes.front().get()) return;
    while (!scene.roots.empty()) Destroy(*scene.roots.back());
    auto place = std::ranges::find(scenes, &scene, [](auto& one) { return one.get(); });
    if (place == scenes.end()) return;
    Lives::Hide(scene.id);
    dead.push_back({std::move(*place), nullptr});
    scenes.erase(place);
    if (active == &scene) active = scenes.back().get();
}

void World::MoveToScene(SceneObject& object, Scene& scene) {
    object.SetParent(nullptr);
    if (object.scene == &scene) return;
    auto self = std::static_pointer_cast<SceneObject>(object.shared_from_this());
    std::erase(object.scene->roots, self);
    object.scene = &scene;
    scene.roots.push_back(std::move(self));
}

void World::Keep(SceneObject& object) { MoveToScene(object, *scenes.front()); }

// ---- making

SceneObject& World::Create(std::string name, SceneObject* parent) {
    SceneObject& object = CreateAsleep(std::move(name), parent);
    Wake(object);
    return object;
}

SceneObject& World::CreateAsleep(std::string name, SceneObject* parent) {
    auto made = std::make_shared<SceneObject>();
    SceneObject& object = *made;
    object.name = std::move(name);
    object.parent = parent;
    object.isAsleep = true;
    if (!parent) object.scene = active;
    object.Siblings().push_back(std::move(made));
    return object;
}

Component& World::AddAsleep(SceneObject& object, std::shared_ptr<Object> made) {
    auto component = std::static_pointer_cast<Component>(std::move(made));
    component->owner = &object;
    component->age = ++nextAge;
    component->order = component->GetOrder();
    index.Add(*component);
    Component& added = *object.components.emplace_back(std::move(component));
    if (object.placer) object.placer->ChangedComponents();
    return added;
}

void World::Wake(std::span<SceneObject* const> roots) {
    for (SceneObject* root : roots) {
        bool wasAsleep = std::exchange(root->isAsleep, false);
        if (wasAsleep)
            EachBelow(*root, [](SceneObject& object) { object.isAsleep = false; });
    }
    Activate(roots);
}

template <class Act>
void World::EachBelow(SceneObject& object, Act act) {
    act(object);
    for (auto& child : object.children) EachBelow(*child, act);
}

void World::Gather(SceneObject& object) {
    if (!object.isActive) return;
    for (auto& component : object.components)
        if (!component->isCreated || (component->isEnabled && !component->isRunning)) changing.emplace_back(component.get());
    for (auto& child : object.children) Gather(*child);
}

void World::Activate(std::span<SceneObject* const> roots) {
    std::size_t begin = changing.size();
    for (SceneObject* root : roots) root->SpreadActivity();
    for (SceneObject* root : roots) Gather(*root);
    std::size_t end = changing.size();
    auto first = changing.begin() + std::ptrdiff_t(begin);
    auto orderOf = [](auto& component) { return component->order; };
    if (!std::ranges::is_sorted(first, changing.end(), {}, orderOf)) std::ranges::stable_sort(first, changing.end(), {}, orderOf);
    for (std::size_t i = begin; i < end; ++i)
        if (Component* component = changing[i].Get(); component && !std::exchange(component->isCreated, true))
            Call(*component, &Component::OnCreate, "OnCreate");
    // If this runs inside of another activation, that one starts the components that both list, once its whole tree is created.
    auto isAwaited = [&](const Ref<Component>& one) {
        auto own = changing.begin() + std::ptrdiff_t(begin);
        return std::find(changing.begin(), own, one) != own;
    };
    for (std::size_t i = begin; i < end; ++i)
        if (Component* component = changing[i].Get(); component && !(begin > 0 && isAwaited(changing[i]))) Start(*component);
    changing.resize(begin);
}

void World::Start(Component& component) {
    if (component.isRunning || !component.isEnabled || !component.owner->isActive || component.isGone) return;
    component.isRunning = true;
    Call(component, &Component::OnEnable, "OnEnable");
    if (!component.isRunning) return;
    if (component.hasStarted) Join(component);
    else starting.emplace_back(&component);
}

void World::Deactivate(SceneObject& root) {
    root.SpreadActivity();
    std::size_t begin = changing.size();
    EachBelow(root, [&](SceneObject& object) {
        for (auto& component : object.components) changing.emplace_back(component.get());
    });
    for (std::size_t i = begin, end = changing.size(); i < end; ++i) {
        Component* component = changing[i].Get();
        if (component && !component->owner->isActive) Stop(*component);
        if (component && !component->owner->isActive) component->routines.StopAll();
    }
    changing.resize(begin);
}

void World::Stop(Component& component) {
    if (!std::exchange(component.isRunning, false)) return;
    for (Pass* pass : {&steps, &frames, &afterFrames}) pass->hasLeft |= component.listedIn & pass->want;
    Call(component, &Component::OnDisable, "OnDisable");
}

// ---- ending

void World::Destroy(SceneObject& object) {
    if (object.isGone) return;
    EachBelow(object, [](SceneObject& one) {
        one.isGone = true;
        Lives::Hide(one.id);
        for (auto& component : one.components) {
            component->isGone = true;
            ComponentIndex::Remove(*component);
            component->routines.StopAll();
            Lives::Hide(component->id);
        }
    });
    auto self = std::static_pointer_cast<SceneObject>(object.shared_from_this());
    std::shared_ptr<Object> home = object.parent ? object.parent->shared_from_this() : object.scene->shared_from_this();
    std::erase(object.Siblings(), self);
    if (object.parent && object.parent->placer) object.parent->placer->LostChild();
    dead.push_back({std::move(self), std::move(home)});
}

void World::Destroy(Component& component) {
    if (component.isGone) return;
    component.isGone = true;
    ComponentIndex::Remove(component);
    component.routines.StopAll();
    Lives::Hide(component.id);
    auto self = component.shared_from_this();
    std::erase_if(component.owner->components, [&](auto& one) { return one.get() == &component; });
    if (component.owner->placer) component.owner->placer->ChangedComponents();
    dead.push_back({std::move(self), component.owner->shared_from_this()});
}

void World::DestroyChildren(SceneObject& object) {
    while (!object.children.empty()) Destroy(*object.children.back());
}

/// Calls OnDisable() and OnDestroy(). During these calls, references to what was destroyed resolve again.
void World::BuryDead() {
    std::vector<std::shared_ptr<Component>> components;
    std::vector<ObjectId> objects;
    while (!dead.empty()) {
        std::vector<Dead> now = std::exchange(dead, {});
        components.clear();
        objects.clear();
        for (auto& [object, home] : now) {
            if (auto component = std::dynamic_pointer_cast<Component>(object)) components.push_back(std::move(component));
            else if (auto* root = dynamic_cast<SceneObject*>(object.get()))
                EachBelow(*root, [&](SceneObject& one) {
                    objects.push_back(one.id);
                    components.insert(components.end(), one.components.begin(), one.components.end());
                });
            else objects.push_back(object->id);
        }
        for (ObjectId id : objects) Lives::Show(id);
        for (auto& component : components) Lives::Show(component->id);
        for (auto& component : components) Stop(*component);
        for (auto& component : components) {
            if (component->isCreated) Call(*component, &Component::OnDestroy, "OnDestroy");
            component->routines.StopAll();
        }
        for (auto& component : components) Lives::End(component->id);
        for (ObjectId id : objects) Lives::End(id);
        for (Pass* pass : {&steps, &frames, &afterFrames}) Settle(*pass);
    }
}

// ---- the passes

void World::RunFirstFrames() {
    while (!starting.empty()) {
        std::vector<Ref<Component>> now = std::exchange(starting, {});
        std::erase(now, nullptr);
        std::ranges::stable_sort(now, {}, [](auto& one) { return std::pair(one->order, one->age); });
        for (auto& ref : now) {
            Component* component = ref.Get();
            if (!component || !component->isRunning || std::exchange(component->hasStarted, true)) continue;
            Call(*component, &Component::OnFirstFrame, "OnFirstFrame");
            if (component->isRunning && !component->isGone) Join(*component);
        }
    }
}

void World::Join(Component& component) {
    for (Pass* pass : {&steps, &frames, &afterFrames})
        if ((component.wants & ~component.listedIn) & pass->want) {
            component.listedIn |= pass->want;
            pass->joining.push_back(&component);
        }
}

void World::Settle(Pass& pass) {
    auto hasLeft = [&](Component* component) {
        bool stays = component->isRunning && !component->isGone && (component->wants & pass.want);
        if (!stays) component->listedIn &= std::uint8_t(~pass.want);
        return !stays;
    };
    if (std::exchange(pass.hasLeft, false)) {
        std::erase_if(pass.all, hasLeft);
        std::erase_if(pass.joining, hasLeft);
    }
    auto rankOf = [](const Component* one) { return std::pair(one->order, one->age); };
    for (Component* component : pass.joining) pass.all.insert(std::ranges::upper_bound(pass.all, rankOf(component), {}, rankOf), component);
    pass.joining.clear();
}

void World::Run(Pass& pass) {
    Settle(pass);
    for (std::size_t i = 0; i < pass.all.size(); ++i) {
        Component* component = pass.all[i];
        if (!component->isRunning || component->isGone) continue;
        try {
            (component->*pass.call)();
        } catch (...) {
            Log::Error("{}: {}", component->Describe(), MessageOf(std::current_exception()));
        }
        if (!(component->wants & pass.want)) pass.hasLeft = true;
    }
}

void World::Call(Component& component, Moment moment, const char* name) {
    try {
        (component.*moment)();
    } catch (...) {
        Log::Error("{}: {}: {}", component.Describe(), name, MessageOf(std::current_exception()));
    }
}

// ---- what the application tells all components

template <class Act>
static void Tell(World& world, Act act) {
    std::vector<Ref<Component>> all;
    for (Component* component : world.FindAll<Component>()) all.emplace_back(component);
    for (auto& component : all) {
        if (!component) continue;
        try {
            act(*component);
        } catch (...) {
            Log::Error("{}: {}", component->Describe(), MessageOf(std::current_exception()));
        }
    }
}
void World::TellPause(bool isPaused) { Tell(*this, [=](Component& one) { one.OnPause(isPaused); }); }
void World::TellFocus(bool hasFocus) { Tell(*this, [=](Component& one) { one.OnFocus(hasFocus); }); }
void World::TellQuit() { Tell(*this, [](Component& one) { one.OnQuit(); }); }

// ---- finding

/// Sorts components by the place of their objects in the scenes. Numbers only these objects and their parents, and skips all others.
void World::SortByRank(std::vector<Component*>& found) const {
    std::uint32_t search = ++searches, next = 0;
    for (Component* one : found)
        for (SceneObject* object = one->owner; object && object->search != search; object = object->parent) object->search = search;
    auto rank = [&](auto& rankBelow, auto& objects) -> void {
        for (auto& object : objects)
            if (object->search == search) {
                object->rank = next++;
                rankBelow(rankBelow, object->children);
            }
    };
    for (auto& scene : scenes) rank(rank, scene->roots);
    std::ranges::sort(found, {}, [](Component* one) { return std::pair(one->owner->rank, one->age); });
}

SceneObject* World::FindObject(std::string_view path) const {
    std::string_view first = path.substr(0, path.find('/'));
    for (auto& scene : scenes)
        for (auto& root : scene->roots) {
            if (root->name != first) continue;
            SceneObject* found = first.size() == path.size() ? root.get() : root->FindChild(path.substr(first.size() + 1));
            if (found) return found;
        }
    return nullptr;
}
