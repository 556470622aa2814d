#include "engine/physics/Collider.h"
#include "engine/data/Registry.h"
#include "engine/physics/Space.h"

REGISTER(Collider);
REGISTER(SphereCollider);
REGISTER(CapsuleCollider);
REGISTER(BoxCollider);

void Collider::OnCreate() {
    GetObject().AddPlaceWatcher(*this);
    number = Statics<Space>().Count();
}
void Collider::OnDestroy() { GetObject().RemovePlaceWatcher(*this); }
void Collider::OnEnable() {
    isOn = true;
    lastCentre.reset();
    Statics<Space>().Add(*this);
}
void Collider::OnDisable() {
    isOn = false;
    touching.clear();
    Statics<Space>().Remove(*this);
}

void Collider::OnMoved() {
    isShapeOld = true;
    if (isOn) Statics<Space>().MarkChanged(*this);
}
void Collider::Refresh() {
    isFormOld = true;
    OnMoved();
}

const Shape& Collider::GetShape() const {
    if (!std::exchange(isShapeOld, false)) return shape;
    const SceneObject& object = GetObject();
    Vector3 at = object.GetPosition(), scale = object.GetScale();
    const Quaternion& turn = object.GetTurn();
    if (std::exchange(isFormOld, false) || turn != shapedTurn || scale != shapedScale) {
        shape = ShapeAt(at, turn);
        reach = shape.Reach();
        offset = CentreAt(Vector3(0), turn);
        shapedTurn = turn;
        shapedScale = scale;
    }
    shape.centre = at + offset;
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
