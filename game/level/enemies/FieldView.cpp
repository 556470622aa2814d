#include "game/level/enemies/FieldView.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"

REGISTER(FieldView);

void FieldView::OnFirstFrame() { checkerTimer = Random::Range(0.f, checkInterval); }

void FieldView::UpdateCheck() {
    checkerTimer += Time::Delta();
    if (checkerTimer < checkInterval) return;
    checkerTimer = 0;
    InstantCheck();
}

void FieldView::InstantCheck() {
    std::array<Ref<Collider>, 64> near;
    Vector3 eye = GetObject().GetPosition(), ahead = GetObject().GetAhead();
    float least = std::cos(glm::radians(fieldView / 2));
    int count = Physics::OverlapSphere(eye, distanceView, near, targetLayers, false);
    visibleTargets.clear();
    visibleTargets.reserve(near.size());  // a crowd grows denser, and asks for no memory meanwhile
    ++checks;
    for (int i = 0; i < count; ++i) {
        SceneObject& object = near[std::size_t(i)]->GetObject();
        if (!visibleTargets.empty() && visibleTargets.back() == &object) continue;  // another part of its body
        Vector3 way = object.GetPosition() - eye;
        float distance = glm::length(way);
        if (distance <= 1e-5f || glm::dot(way, ahead) > least * distance) visibleTargets.emplace_back(&object);
    }
}
