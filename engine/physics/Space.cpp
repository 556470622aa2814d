#include "engine/physics/Space.h"

void Space::Add(Collider& collider) {
    auto place = std::ranges::lower_bound(all, collider.number, {}, [](Collider* one) { return one->number; });
    std::ptrdiff_t i = place - all.begin();
    all.insert(place, &collider);
    for (auto* side : {&x, &z, &reach}) side->insert(side->begin() + i, nowhere);
    NumberFrom(std::size_t(i));
    MarkChanged(collider);
}

void Space::Remove(Collider& collider) {
    if (std::exchange(collider.isChanged, false)) std::erase(changed, &collider);
    auto i = std::ptrdiff_t(collider.place);
    all.erase(all.begin() + i);
    for (auto* side : {&x, &z, &reach}) side->erase(side->begin() + i);
    NumberFrom(collider.place);
}

void Space::NumberFrom(std::size_t place) {
    areFitted = false;
    for (; place < all.size(); ++place) all[place]->place = place;
}

void Space::MarkChanged(Collider& collider) {
    if (!std::exchange(collider.isChanged, true)) changed.push_back(&collider);
}

void Space::Refresh() {
    for (Collider* collider : changed) {
        const Shape& shape = collider->GetShape();
        std::size_t i = collider->place;
        collider->isChanged = false;
        x[i] = shape.centre.x;
        z[i] = shape.centre.z;
        reach[i] = collider->reach;
        if (areFitted) Widen(i);
    }
    changed.clear();
    if (std::exchange(areFitted, true)) return;
    stretches.assign(x.size() / handful + 1, {});
    for (std::size_t i = 0; i < all.size(); ++i) Widen(i);
}

void Space::Widen(std::size_t place) {
    Stretch& stretch = stretches[place / handful];
    stretch = {std::min(stretch.begin, z[place] - reach[place]), std::max(stretch.end, z[place] + reach[place])};
}
