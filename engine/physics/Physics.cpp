#include "engine/physics/Physics.h"
#include "engine/physics/Contacts.h"

static Physics::Found FindTouching(const Shape& shape, Space::Filter filter) {
    Physics::Found found;
    Statics<Space>().EachTouching(shape, filter, [&](Collider& one) { found.emplace_back(&one); return true; });
    return found;
}

/// Puts what `find` finds into a buffer until that is full, and returns how many there are.
template <class Find>
static int Fill(std::span<Ref<Collider>> into, Find find) {
    std::size_t count = 0;
    if (!into.empty()) find(Statics<Space>(), [&](Collider& one) { into[count++] = &one; return count < into.size(); });
    return int(count);
}

static int FillTouching(const Shape& shape, std::span<Ref<Collider>> into, Space::Filter filter) {
    return Fill(into, [&](Space& space, auto add) { space.EachTouching(shape, filter, add); });
}

Physics::Found Physics::OverlapSphere(Vector3 centre, float radius, LayerMask layers, bool withTriggers) {
    return FindTouching(Shape::Sphere(centre, radius), {layers, withTriggers});
}
Physics::Found Physics::OverlapBox(Vector3 centre, Vector3 half, LayerMask layers, bool withTriggers) {
    return FindTouching(Shape::Box(centre, half), {layers, withTriggers});
}
int Physics::OverlapSphere(Vector3 centre, float radius, std::span<Ref<Collider>> into, LayerMask layers, bool withTriggers) {
    return FillTouching(Shape::Sphere(centre, radius), into, {layers, withTriggers});
}
int Physics::OverlapBox(Vector3 centre, Vector3 half, std::span<Ref<Collider>> into, LayerMask layers, bool withTriggers) {
    return FillTouching(Shape::Box(centre, half), into, {layers, withTriggers});
}
int Physics::OverlapCircle(Vector3 centre, float radius, std::span<Ref<Collider>> into, LayerMask layers, bool withTriggers) {
    return Fill(into, [&](Space& space, auto add) { space.EachInCircle(centre, radius, {layers, withTriggers}, add); });
}
bool Physics::CheckSphere(Vector3 centre, float radius, LayerMask layers, bool withTriggers) {
    Ref<Collider> any;
    return OverlapSphere(centre, radius, {&any, 1}, layers, withTriggers) > 0;
}

static std::optional<RayHit> FindNearest(Vector3 origin, float radius, Vector3 direction, float distance, Space::Filter filter) {
    float length = glm::length(direction);
    if (!(length > 0)) return {};
    direction /= length;
    Collider* nearest = nullptr;
    float flown = distance;
    Statics<Space>().EachOnWay(origin, direction, distance, radius, filter, [&](Collider& one, float way) {
        bool isInside = radius == 0 && way == 0;
        if (!isInside && (!nearest || way < flown)) {
            nearest = &one;
            flown = way;
        }
    });
    if (!nearest) return {};
    return RayHit{nearest, flown, origin + direction * flown};
}

std::optional<RayHit> Physics::Ray(Vector3 origin, Vector3 direction, float distance, LayerMask layers, bool withTriggers) {
    return FindNearest(origin, 0, direction, distance, {layers, withTriggers});
}
std::optional<RayHit> Physics::SphereCast(Vector3 origin, float radius, Vector3 direction, float distance, LayerMask layers,
                                          bool withTriggers) {
    return FindNearest(origin, radius, direction, distance, {layers, withTriggers});
}

std::optional<Push> Physics::Penetration(const Collider& a, const Collider& b) { return ::Penetration(a.GetShape(), b.GetShape()); }
std::optional<Push> Physics::Penetration(const Collider& a, Vector3 positionA, const Quaternion& turnA, const Collider& b,
                                         Vector3 positionB, const Quaternion& turnB) {
    return ::Penetration(a.ShapeAt(positionA, turnA), b.ShapeAt(positionB, turnB));
}

void Physics::BeginSteps() { Statics<Contacts>().BeginSteps(); }
void Physics::TellContacts() { Statics<Contacts>().Tell(); }
