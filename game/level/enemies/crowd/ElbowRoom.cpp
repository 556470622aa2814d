#include "game/level/enemies/crowd/ElbowRoom.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"

static constexpr float laneHalf = 2.5f;  // metres from the road's middle: pushing never brings anybody farther out

void ElbowRoom::Begin(int number) {
    pushed = Vector3(0);
    turnToLook = number;
}

/// How far a body moves out of another one: the smaller body moves more. Two at the same place part to fixed sides, the same in each run.
static Vector3 WayOutOf(const Collider& own, const Collider& other) {
    const Shape &mine = own.GetShape(), &its = other.GetShape();
    Vector3 way = (mine.centre - its.centre) * Vector3(1, 0, 1);
    float distance = glm::length(way), overlap = mine.radius + its.radius - distance;
    if (overlap <= 0) return Vector3(0);
    Vector3 direction = distance > 0.01f ? way / distance : Vector3(own.IsOlderThan(other) ? 1 : -1, 0, 0);
    return direction * (overlap * its.radius / (mine.radius + its.radius));
}

static Vector3 FindWayOut(const Collider& body, LayerMask others) {
    std::array<Ref<Collider>, 20> near;
    const Shape& shape = body.GetShape();
    int count = Physics::OverlapCircle(shape.centre, shape.radius, near, others);
    Vector3 way{0};
    for (int i = 0; i < count; ++i)
        if (auto& other = *near[i]; &other != &body) way += WayOutOf(body, other);
    way.z = std::max(0.f, way.z);
    return way;
}

void ElbowRoom::Keep(SceneObject& self, const Collider& body, LayerMask others) {
    if (++turnToLook % 4 == 0) pushed = FindWayOut(body, others);
    if (pushed == Vector3(0)) return;
    Vector3 step = pushed * std::min(1.f, 8 * Time::Delta()), at = self.GetPosition();
    pushed -= step;
    float most = std::max(laneHalf, std::abs(at.x));
    self.SetPosition({std::clamp(at.x + step.x, -most, most), at.y, at.z + step.z});
}
