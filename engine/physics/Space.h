// All colliders of the running game, for the queries of Physics. A query looks at the circle round each as seen from above, since
// they lie side by side in memory: for a thousand bodies that beats a grid, and it has no edges, no cells and no upkeep. Nearly all
// stand on the road: their height would tell none apart, and a ball round a man is twice as wide as he.
#pragma once
#include "engine/physics/Collider.h"

class Space {
public:
    struct Filter {
        LayerMask layers;
        bool withTriggers = true;
    };

    void Add(Collider&);
    void Remove(Collider&);
    void MarkChanged(Collider&);
    const std::vector<Collider*>& GetAll() { return Refresh(), all; }

    /// act(collider) for each that touches the shape, in the order of creation, until it says false.
    template <class Act> void EachTouching(const Shape&, Filter, Act act);
    /// act(collider, distance) for each that a ball meets on its way, or a ray: in the order of creation.
    template <class Act> void EachOnWay(Vector3 origin, Vector3 direction, float distance, float radius, Filter, Act act);

private:
    static constexpr std::size_t step = 8;

    void Refresh();
    void CloseGaps();
    template <class IsNear, class Act> void EachNear(Filter, IsNear isNear, Act act);

    std::vector<Collider*> all;           // none where one has left since the last query
    std::vector<float> x, z, reach;       // of the circles, in whole steps; what is switched off is nowhere
    std::vector<Collider*> changed;       // since the last query: each is looked at once, however often it moved
    bool hasGaps = false;
};

template <class IsNear, class Act>
void Space::EachNear(Filter filter, IsNear isNear, Act act) {
    for (std::size_t begin = 0; begin < x.size(); begin += step) {
        std::uint32_t near[step], any = 0;
        const float *xs = &x[begin], *zs = &z[begin], *reaches = &reach[begin];
        for (std::size_t i = 0; i < step; ++i) near[i] = isNear(xs[i], zs[i], reaches[i]);
        for (std::size_t i = 0; i < step; ++i) any |= near[i];
        if (!any) continue;
        for (std::size_t i = 0; i < step; ++i) {
            if (!near[i]) continue;
            Collider& collider = *all[begin + i];
            bool isWanted = filter.layers.Has(collider.GetLayer()) && (filter.withTriggers || !collider.isTrigger);
            if (isWanted && !collider.IsGone() && !act(collider)) return;
        }
    }
}

template <class Act>
void Space::EachTouching(const Shape& shape, Filter filter, Act act) {
    Refresh();
    float own = shape.Reach();
    Vector3 centre = shape.centre;
    auto isNear = [=](float x, float z, float reach) {
        float dx = x - centre.x, dz = z - centre.z, near = own + reach;
        return dx * dx + dz * dz <= near * near;
    };
    EachNear(filter, isNear, [&](Collider& collider) { return !IsTouching(shape, collider.shape) || act(collider); });
}

template <class Act>
void Space::EachOnWay(Vector3 origin, Vector3 direction, float distance, float radius, Filter filter, Act act) {
    Refresh();
    Vector2 way(direction.x, direction.z), share = way / std::max(glm::dot(way, way), 1e-12f);  // none when it falls straight down
    auto isNear = [=](float x, float z, float reach) {
        float dx = x - origin.x, dz = z - origin.z, near = radius + reach;
        float along = dx * share.x + dz * share.y;
        along = along < 0 ? 0 : along > distance ? distance : along;
        dx -= way.x * along, dz -= way.y * along;
        return dx * dx + dz * dz <= near * near;
    };
    EachNear(filter, isNear, [&](Collider& collider) {
        if (auto flown = Flight(collider.shape, origin, direction, distance, radius)) act(collider, *flown);
        return true;
    });
}
