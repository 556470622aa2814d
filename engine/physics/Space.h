// All enabled colliders, for the queries of Physics. A query first tests the circle around each collider as seen from above. These circles
// lie side by side in memory: for a thousand bodies that beats a grid, and it has no edges and no cells. Their height doesn't matter, since
// nearly all stand on the road, and a sphere around a man is twice as wide as he is. Colliders that were created together mostly stand
// together, so a query can skip whole handfuls of them.
#pragma once
#include "engine/physics/Collider.h"
#include <bit>
#include <limits>

class Space {
public:
    struct Filter {
        LayerMask layers;
        bool withTriggers = true;
    };

    int Count() { return ++counted; }  // each gets its number when it is created
    void Add(Collider&);
    void Remove(Collider&);
    void MarkChanged(Collider&);
    const std::vector<Collider*>& GetAll() const { return all; }
    void BeginFrame() { areFitted = false; }

    /// act(collider) for each that touches the circle as seen from above, in the order of creation, until it says false.
    template <class Act> void EachInCircle(Vector3 centre, float radius, Filter, Act act);
    /// The same for each that touches the shape.
    template <class Act> void EachTouching(const Shape&, Filter, Act act);
    /// act(collider, distance) for each that a ball meets on its way, or a ray: in the order of creation.
    template <class Act> void EachOnWay(Vector3 origin, Vector3 direction, float distance, float radius, Filter, Act act);

private:
    static constexpr std::size_t handful = 16;
    static constexpr float nowhere = std::numeric_limits<float>::quiet_NaN();  // is not near anything

    /// A part of the road, between two values of z.
    struct Stretch {
        float begin = std::numeric_limits<float>::max(), end = std::numeric_limits<float>::lowest();
    };

    void Refresh();
    void NumberFrom(std::size_t place);
    void Widen(std::size_t place);
    template <class IsNear, class Act> void EachNear(Stretch, Filter, IsNear isNear, Act act);

    std::vector<Collider*> all;
    std::vector<float> x = std::vector(handful, nowhere), z = x, reach = x;  // the circles, and a handful more to read past the end
    std::vector<Stretch> stretches;  // of each handful: wherever its colliders have been in this frame
    bool areFitted = false;
    std::vector<Collider*> changed;  // since the last query: each is looked at once, however often it moved
    int counted = 0;
};

template <class IsNear, class Act>
void Space::EachNear(Stretch stretch, Filter filter, IsNear isNear, Act act) {
    Refresh();
    for (std::size_t begin = 0; begin < all.size(); begin += handful) {
        const Stretch& own = stretches[begin / handful];
        if (own.begin > stretch.end || own.end < stretch.begin) continue;
        std::uint32_t near = 0;  // a bit for each
        const float *xs = &x[begin], *zs = &z[begin], *reaches = &reach[begin];
        for (std::size_t i = 0; i < handful; ++i) near |= isNear(xs[i], zs[i], reaches[i]) ? 1u << i : 0;
        for (; near; near &= near - 1) {
            Collider& collider = *all[begin + std::size_t(std::countr_zero(near))];
            bool isWanted = filter.layers.Has(collider.GetLayer()) && (filter.withTriggers || !collider.isTrigger);
            if (isWanted && !collider.IsGone() && !act(collider)) return;
        }
    }
}

template <class Act>
void Space::EachInCircle(Vector3 centre, float radius, Filter filter, Act act) {
    auto isNear = [=](float x, float z, float reach) {
        float dx = x - centre.x, dz = z - centre.z, near = radius + reach;
        return dx * dx + dz * dz <= near * near;
    };
    EachNear({centre.z - radius, centre.z + radius}, filter, isNear, act);
}

template <class Act>
void Space::EachTouching(const Shape& shape, Filter filter, Act act) {
    EachInCircle(shape.centre, shape.Reach(), filter, [&](Collider& collider) { return !IsTouching(shape, collider.shape) || act(collider); });
}

template <class Act>
void Space::EachOnWay(Vector3 origin, Vector3 direction, float distance, float radius, Filter filter, Act act) {
    Vector2 way(direction.x, direction.z), share = way / std::max(glm::dot(way, way), 1e-12f);  // 0 if the way leads straight down
    auto isNear = [=](float x, float z, float reach) {
        float dx = x - origin.x, dz = z - origin.z, near = radius + reach;
        float along = dx * share.x + dz * share.y;
        along = along < 0 ? 0 : along > distance ? distance : along;
        dx -= way.x * along;
        dz -= way.y * along;
        return dx * dx + dz * dz <= near * near;
    };
    float end = origin.z + direction.z * distance;
    EachNear({std::min(origin.z, end) - radius, std::max(origin.z, end) + radius}, filter, isNear, [&](Collider& collider) {
        if (auto flown = Flight(collider.shape, origin, direction, distance, radius)) act(collider, *flown);
        return true;
    });
}
