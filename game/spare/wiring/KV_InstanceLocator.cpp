/*
 * Keeps one object for each type in a map that all callers share, and lets a component enter and
 * leave it as it is enabled and disabled.
 */
#include "game/spare/wiring/KV_InstanceLocator.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"

REGISTER(KV_RegisterToInstanceLocator);
REGISTER(KV_ScenePersistentObject);

void KV_InstanceLocator::Register(std::type_index type, Object* thing) {
    if (!thing) return;
    // The newer object replaces the older one; an entry whose object was destroyed is replaced
    // without a warning.
    if (Find(type)) Log::Warning("Instance Locator: Object reference has been overridden.");
    Statics<Known>()[type] = thing;
}

void KV_InstanceLocator::Unregister(std::type_index type) { Statics<Known>().erase(type); }
void KV_InstanceLocator::Clear() { Statics<Known>().clear(); }

Object* KV_InstanceLocator::Find(std::type_index type) {
    auto& known = Statics<Known>();
    auto found = known.find(type);
    // The second test covers an object that was destroyed while still registered.
    return found != known.end() && found->second ? &*found->second : nullptr;
}

void KV_RegisterToInstanceLocator::OnEnable() {
    for (auto& one : GetObject().GetComponents())
        if (Component& found = *one; NameOfType(found) == component) {
            registered = &found;
            // typeid of the reference gives the component's actual class, not Component. Lookups
            // need exactly that type; asking for a base class finds nothing.
            return KV_InstanceLocator::Register(typeid(found), &found);
        }
    Log::Error("{}: there is no {} here to register", Describe(), component);
}

void KV_RegisterToInstanceLocator::OnDisable() {
    if (!registered) return;
    Component& known = *registered;
    KV_InstanceLocator::Unregister(typeid(known));
}

void KV_ScenePersistentObject::OnCreate() { TheWorld().Keep(GetObject()); }
