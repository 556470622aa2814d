#include "game/level/enemies/FieldView.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/system/Random.h"

REGISTER(FieldView);

void FieldView::OnFirstFrame() {
    if (desyncChecks && checkInterval > 0) checkerTimer = Random::Range(0.f, checkInterval);
}

void FieldView::Setup(float range, float angle) {
    distanceView = range;
    fieldView = angle;
    isFanOld = true;
}

/// The fan goes from the left rim of the cone to the right one, layer by layer, in the sensor's own space.
void FieldView::BuildFan() {
    isFanOld = false;
    fan.clear();
    int steps = std::max(1, extraRaysPerLayer);
    for (int i = 0; i <= steps; ++i) {
        float angle = fieldView / float(steps) * float(i) + (180 - fieldView) / 2;
        for (int layer = 0; layer < numberOfLayers; ++layer) {
            float height = (float(layer) + 0.5f - float(numberOfLayers) / 2) * distanceBetweenLayers;
            fan.push_back(TurnFromDegrees({0, angle, 0}) * Vector3(-1, height, 0));
        }
    }
}

void FieldView::UpdateCheck() {
    checkerTimer += Time::Delta();
    if (checkerTimer < checkInterval) return;
    checkerTimer = 0;
    BeginCheck();
}

void FieldView::BeginCheck(bool isForced) {
    if (collisionType == CollisionType::OverlapSphere) return CheckSphere();
    if (isFanOld || fan.empty()) BuildFan();
    found.clear();
    nextRay = 0;
    isScanning = true;
    if (isForced) CastRays(int(fan.size()));
}

void FieldView::OnFrame() {
    if (collisionType == CollisionType::OverlapSphere) return Component::OnFrame();  // it sees all at once
    if (isScanning) CastRays(std::max(1, raysPerFrameBudget));
}

void FieldView::CastRays(int budget) {
    const SceneObject& from = From();
    for (; nextRay < fan.size() && budget > 0; ++nextRay, --budget) {
        auto hit = Physics::Ray(from.GetPosition(), from.GetTurn() * fan[nextRay], distanceView, LayerMask(1));
        if (!hit || hit->collider->isTrigger) continue;
        SceneObject& object = hit->collider->GetObject();
        if (object.tag == targetsTag && &object.GetRoot() != &GetObject().GetRoot()) AddOnce(found, Ref<SceneObject>(&object));
    }
    if (nextRay < fan.size()) return;
    isScanning = false;
    ShowFound();
}

/// Tests the cone first and the exact shape last, since most of a crowd stands beside the cone.
void FieldView::CheckSphere() {
    std::array<Ref<Collider>, 64> near;
    const SceneObject& from = From();
    Vector3 eye = from.GetPosition(), ahead = from.GetAhead();
    float least = std::cos(glm::radians(fieldView / 2));
    const Shape reach = Shape::Sphere(eye, distanceView);
    int count = Physics::OverlapCircle(eye, reach.Reach(), near, targetLayers, false);
    if (count == int(near.size())) count = Physics::OverlapSphere(eye, distanceView, near, targetLayers, false);  // some may not have fitted in
    found.clear();
    found.reserve(near.size());  // room for the densest crowd: no memory is allocated in a fight
    for (int i = 0; i < count; ++i) {
        SceneObject& object = near[i]->GetObject();
        if (!found.empty() && found.back() == &object) continue;  // another part of its body
        Vector3 way = object.GetPosition() - eye;
        float distance = glm::length(way);
        bool isAhead = distance <= 1e-5f || glm::dot(way, ahead) > least * distance;
        if (isAhead && IsTouching(reach, near[i]->GetShape())) found.emplace_back(&object);
    }
    ShowFound();
}

void FieldView::ShowFound() {
    if (visibleTargets == found) return;
    visibleTargets.swap(found);
    ++changes;
}
