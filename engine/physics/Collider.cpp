#include "engine/physics/Collider.h"
#include "engine/data/Registry.h"
#include "engine/physics/Space.h"

REGISTER(Collider);
REGISTER(SphereCollider);
REGISTER(CapsuleCollider);
REGISTER(BoxCollider);

void Collider::OnCreate() {
    GetObject().AddPlaceWatcher(*this);
    Statics<Space>().Add(*this);
    isListed = true;
}
void Collider::OnDestroy() {
    GetObject().RemovePlaceWatcher(*this);
    Statics<Space>().Remove(*this);
    isListed = false;
}
void Collider::OnEnable() {
    isOn = true;
    lastCentre.reset();
    OnMoved();
}
void Collider::OnDisable() {
    isOn = false;
    touching.clear();
    OnMoved();
}

void Collider::OnMoved() {
    isShapeOld = true;
    if (isListed) Statics<Space>().MarkChanged(*this);
}

const Shape& Collider::GetShape() const {
    if (std::exchange(isShapeOld, false)) shape = ShapeAt(GetObject().GetPosition(), GetObject().GetTurn());
    return shape;
}

Vector3 Collider::CentreAt(Vector3 position, const Quaternion& turn) const {
    return position + turn * (GetObject().GetScale() * centre);
}

Shape SphereCollider::ShapeAt(Vector3 position, const Quaternion& turn) const {
    Vector3 scale = glm::abs(GetObject().GetScale());
    return Shape::Sphere(CentreAt(position, turn), radius * std::max({scale.x, scale.y, scale.z}));
}

Shape CapsuleCollider::ShapeAt(Vector3 position, const Quaternion& turn) const {
    Vector3 scale = glm::abs(GetObject().GetScale());
    float thick = radius * std::max(scale.x, scale.z);
    return Shape::Capsule(CentreAt(position, turn), std::max(height * scale.y / 2 - thick, 0.f), thick, glm::mat3_cast(turn));
}

Shape BoxCollider::ShapeAt(Vector3 position, const Quaternion& turn) const {
    return Shape::Box(CentreAt(position, turn), glm::abs(size * GetObject().GetScale()) * 0.5f, glm::mat3_cast(turn));
}
