// Finds objects by their type, without a reference in a scene. KV_RegisterToInstanceLocator registers a component.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Statics.h"
#include <map>
#include <typeindex>

class KV_InstanceLocator {
public:
    template <class T>
    static void Register(T* thing) { Register(typeid(T), thing); }
    /// nullptr if none is registered, or if it was destroyed.
    template <class T>
    static T* GetRegistered() { return dynamic_cast<T*>(Find(typeid(T))); }
    template <class T>
    static bool IsRegistered() { return Find(typeid(T)) != nullptr; }
    template <class T>
    static void Unregister() { Unregister(typeid(T)); }

    static void Register(std::type_index, Object*);
    static void Unregister(std::type_index);
    static void Clear();

private:
    static Object* Find(std::type_index);
    using Known = std::map<std::type_index, Ref<Object>>;
};

/// Registers another component of its object, under that one's own type, while this one is enabled.
class KV_RegisterToInstanceLocator : public Component {
public:
    std::string component;  // the name of its class
    FIELDS(KV_RegisterToInstanceLocator, Component, component)
protected:
    void OnEnable() override;
    void OnDisable() override;
private:
    Ref<Component> registered;
};

/// Keeps its object when the scene changes.
class KV_ScenePersistentObject : public Component {
public:
    FIELDS(KV_ScenePersistentObject, Component)
protected:
    void OnCreate() override;
};
