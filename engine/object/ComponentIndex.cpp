#include "engine/object/ComponentIndex.h"
#include <utility>

ComponentIndex::~ComponentIndex() {
    for (auto& [_, members] : classes)
        for (Component* one : members) one->listed = nullptr;
}

void ComponentIndex::Add(Component& component) {
    auto [place, isNew] = classes.try_emplace(typeid(component));
    Members& members = place->second;
    if (isNew)
        for (auto& [_, family] : families) family.unjudged.push_back(&members);
    component.listed = &members;
    component.seat = members.size();
    members.push_back(&component);
}

void ComponentIndex::Remove(Component& component) {
    if (!component.listed) return;
    auto& members = *std::exchange(component.listed, nullptr);
    members[component.seat] = members.back();
    members[component.seat]->seat = component.seat;
    members.pop_back();
}

const ComponentIndex::Family& ComponentIndex::GetFamily(std::type_index type, Judge belongs) const {
    auto [place, isNew] = families.try_emplace(type);
    Family& family = place->second;
    if (isNew)
        for (auto& [_, members] : classes) family.unjudged.push_back(&members);
    std::erase_if(family.unjudged, [&](const Members* members) {
        if (members->empty()) return false;
        if (belongs(*members->front())) family.classes.push_back(members);
        return true;
    });
    return family;
}
