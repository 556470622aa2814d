// All components of the scenes by their class, so that a search needn't walk through thousands of objects. The world owns it, and
// adds and removes the components.
#pragma once
#include "engine/object/Component.h"
#include <typeindex>
#include <unordered_map>
#include <vector>

class ComponentIndex {
public:
    ComponentIndex() = default;
    ComponentIndex(const ComponentIndex&) = delete;
    ~ComponentIndex();
    void Add(Component&);
    static void Remove(Component&);
    /// Calls `Act` for each component of a class or an interface, in no order.
    template <class T, class Act> void Each(Act) const;

private:
    using Members = std::vector<Component*>;  // of exactly one class
    struct Family {
        std::vector<const Members*> classes, unjudged;  // `unjudged` may belong here, too: only a component of the class can tell
    };
    using Judge = bool (*)(Component&);
    const Family& GetFamily(std::type_index, Judge belongs) const;

    std::unordered_map<std::type_index, Members> classes;
    mutable std::unordered_map<std::type_index, Family> families;
};

template <class T, class Act>
void ComponentIndex::Each(Act act) const {
    for (const Members* members : GetFamily(typeid(T), [](Component& one) { return dynamic_cast<T*>(&one) != nullptr; }).classes)
        for (Component* one : *members) act(*one);
}
