// Groups of cards in one list, given from the least to the best: the best of which the player HasAny() comes to the top, and
// those that he can still look forward to follow, the soonest first.
#pragma once
#include "engine/object/SceneObject.h"
#include <algorithm>

template <class Group>
void ShowBestFirst(const std::vector<Ref<Group>>& groups) {
    std::vector<SceneObject*> order, later;
    for (auto& group : groups) (group->HasAny() ? order : later).push_back(&group->GetObject());
    std::ranges::reverse(order);
    order.insert(order.end(), later.begin(), later.end());
    int place = std::ranges::min(order, {}, &SceneObject::GetSiblingIndex)->GetSiblingIndex();
    for (SceneObject* object : order) object->SetSiblingIndex(place++);
}
