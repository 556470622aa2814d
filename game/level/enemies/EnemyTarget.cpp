#include "game/level/enemies/EnemyTarget.h"
#include "engine/data/Registry.h"
#include "engine/physics/Physics.h"
#include "game/core/Layers.h"

REGISTER(EnemyTarget);

Ref<EnemyTarget> FindNearestEnemy(Vector3 place, float range, const Ref<EnemyTarget>& present) {
    std::array<Ref<Collider>, 128> near;
    int count = Physics::OverlapSphere(place, range, near, LayerMask::Of(Layer::Enemy));
    Ref<EnemyTarget> nearest;
    float least = std::numeric_limits<float>::max();
    for (int i = 0; i < count; ++i) {
        float distance = glm::distance(place, near[i]->GetObject().GetPosition());
        if (distance > least || (distance == least && nearest == present)) continue;
        auto* enemy = near[i]->Get<EnemyTarget>();  // only looked up for those that may be the nearest
        if (!enemy || enemy->IsBeaten()) continue;
        least = distance;
        nearest = enemy;
    }
    return nearest;
}

float SquaredDistance(const Ref<SceneObject>& object, const SceneObject& from) {
    if (!object) return std::numeric_limits<float>::max();
    Vector3 way = object->GetPosition() - from.GetPosition();
    return glm::dot(way, way);
}
