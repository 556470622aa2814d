// All components of the scenes by their class, so that nobody walks through thousands to find one. The world owns it and says
// who comes and goes.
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
    /// Those of a class or an interface, in no order.
    template <class T, class Act> void Each(Act) const;

private:
    using Members = std::vector<Component*>;  // of exactly one class
    struct Family {
        std::vector<const Members*> classes, unjudged;  // only a member shows whether its class belongs here
    };
    template <class T> const Family& GetFamily() const;

    std::unordered_map<std::type_index, Members> classes;
    mutable std::unordered_map<std::type_index, Family> families;
};

template <class T>
const ComponentIndex::Family& ComponentIndex::GetFamily() const {
    auto [place, isNew] = families.try_emplace(typeid(T));
    Family& family = place->second;
    if (isNew)
        for (auto& [_, members] : classes) family.unjudged.push_back(&members);
    std::erase_if(family.unjudged, [&](const Members* members) {
        if (members->empty()) return false;
        if (dynamic_cast<T*>(members->front())) family.classes.push_back(members);
        return true;
    });
    return family;
}

template <class T, class Act>
void ComponentIndex::Each(Act act) const {
    for (const Members* members : GetFamily<T>().classes)
        for (Component* one : *members) act(*one);
}
