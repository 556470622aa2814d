// The component searches of SceneObject, such as Get<T>(). World.h includes them.
#pragma once
#include "engine/object/As.h"
#include "engine/object/Component.h"

template <class T>
T* SceneObject::Get() const {
    for (auto& component : components)
        if (T* found = As<T>(component.get())) return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> found;
    for (auto& component : components)
        if (T* one = As<T>(component.get())) found.push_back(one);
    return found;
}

template <class T>
T* SceneObject::GetInChildren(bool withInactive) const {
    if (!isActive && !withInactive) return nullptr;
    if (T* found = Get<T>()) return found;
    for (auto& child : children)
        if (T* found = child->GetInChildren<T>(withInactive)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAllInChildren(bool withInactive) const {
    std::vector<T*> found;
    AddAllInChildren(withInactive, found);
    return found;
}

template <class T>
void SceneObject::AddAllInChildren(bool withInactive, std::vector<T*>& found) const {
    if (!isActive && !withInactive) return;
    for (auto& component : components)
        if (T* one = As<T>(component.get())) found.push_back(one);
    for (auto& child : children) child->AddAllInChildren(withInactive, found);
}

template <class T>
T* SceneObject::GetInParents(bool withInactive) const {
    for (const SceneObject* object = this; object; object = object->parent)
        if (object->isActive || withInactive)
            if (T* found = object->Get<T>()) return found;
    return nullptr;
}

template <class T>
T& SceneObject::GetOrAdd() {
    T* known = Get<T>();
    return known ? *known : Add<T>();
}
