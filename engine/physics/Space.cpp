#include "engine/physics/Space.h"

void Space::Add(Collider& collider) {
    collider.place = all.size();
    all.push_back(&collider);
    MarkChanged(collider);
}

void Space::Remove(Collider& collider) {
    if (std::exchange(collider.isChanged, false)) std::erase(changed, &collider);
    all[collider.place] = nullptr;
    hasGaps = true;
}

void Space::MarkChanged(Collider& collider) {
    if (!std::exchange(collider.isChanged, true)) changed.push_back(&collider);
}

void Space::CloseGaps() {
    if (!std::exchange(hasGaps, false)) return;
    std::size_t first = std::size_t(std::ranges::find(all, nullptr) - all.begin());
    std::erase(all, nullptr);
    for (std::size_t i = first; i < all.size(); ++i) {
        all[i]->place = i;
        MarkChanged(*all[i]);
    }
    for (std::size_t i = all.size(); i < x.size(); ++i) x[i] = std::numeric_limits<float>::quiet_NaN();
}

void Space::Refresh() {
    constexpr float nowhere = std::numeric_limits<float>::quiet_NaN();  // is not near anything
    CloseGaps();
    std::size_t room = (all.size() + step - 1) / step * step;
    if (room > x.size())
        for (auto* side : {&x, &z, &reach}) side->resize(room, nowhere);
    for (Collider* collider : changed) {
        std::size_t i = collider->place;
        collider->isChanged = false;
        if (!collider->isOn) {
            x[i] = nowhere;
            continue;
        }
        const Shape& shape = collider->GetShape();
        x[i] = shape.centre.x, z[i] = shape.centre.z, reach[i] = shape.Reach();
    }
    changed.clear();
}
