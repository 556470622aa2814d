#include "game/perks/cast/PerkAreaQuery.h"
#include "engine/object/Statics.h"
#include "engine/physics/Physics.h"

struct PerkAreaQuery::Buffer {
    std::vector<Ref<Collider>> colliders = std::vector<Ref<Collider>>(64);
    std::vector<Ref<EnemyTarget>> enemies;

    /// All colliders that overlap(colliders) finds: the buffer grows until they fit.
    template <class Overlap>
    std::span<const Ref<Collider>> Find(Overlap overlap) {
        int found = overlap(colliders);
        for (; found >= int(colliders.size()); found = overlap(colliders)) colliders.resize(colliders.size() * 2);
        return {colliders.data(), std::size_t(found)};
    }
};

namespace {
struct Store {
    std::vector<std::unique_ptr<PerkAreaQuery::Buffer>> idle;
};

std::unique_ptr<PerkAreaQuery::Buffer> Rent() {
    auto& idle = Statics<Store>().idle;
    if (idle.empty()) return std::make_unique<PerkAreaQuery::Buffer>();
    auto buffer = std::move(idle.back());
    idle.pop_back();
    return buffer;
}

bool IsInCone(Vector3 offset, Vector3 axis, float size) {
    static const float cosine = std::cos(glm::radians(PerkAreaQuery::ConeAngleDegrees / 2));
    float distance = glm::length(offset);
    return distance > 0.0001f && distance <= size && glm::dot(axis, offset / distance) >= cosine;
}
}  // namespace

PerkAreaQuery::Result::Result() = default;
PerkAreaQuery::Result::Result(Result&&) noexcept = default;
PerkAreaQuery::Result::~Result() {
    if (!buffer) return;
    buffer->enemies.clear();
    Statics<Store>().idle.push_back(std::move(buffer));
}
const Ref<EnemyTarget>* PerkAreaQuery::Result::begin() const { return buffer ? buffer->enemies.data() : nullptr; }
const Ref<EnemyTarget>* PerkAreaQuery::Result::end() const { return buffer ? begin() + buffer->enemies.size() : nullptr; }

PerkAreaQuery::Result PerkAreaQuery::QueryEnemies(PerkColliderShape shape, LayerMask mask, Vector3 hero, Vector3 forward, Vector3 effect, float size,
                                                  float boxHeight) {
    Result result;
    if (shape == PerkColliderShape::NoAoE) return result;
    result.buffer = Rent();
    auto& enemies = result.buffer->enemies;
    bool isCone = shape == PerkColliderShape::Cone;
    auto overlap = [&](std::span<Ref<Collider>> colliders) {
        if (shape == PerkColliderShape::RectangularCuboid) return Physics::OverlapBox(effect, {size, boxHeight / 2, size}, colliders, mask);
        return Physics::OverlapSphere(isCone ? hero : effect, size, colliders, mask);
    };
    Vector3 axis = glm::dot(forward, forward) > 0.0001f ? glm::normalize(forward) : Vector3(0, 0, 1);
    for (auto& body : result.buffer->Find(overlap)) {
        if (isCone && !IsInCone(body->GetObject().GetPosition() - hero, axis, size)) continue;
        auto* enemy = body->GetInParents<EnemyTarget>();
        bool isKnown = !enemies.empty() && enemies.back().Get() == enemy;  // by another of its colliders: they follow each other
        if (enemy && !isKnown) enemies.push_back(enemy);
    }
    return result;
}

EnemyTarget* PerkAreaQuery::FindNearest(LayerMask mask, Vector3 centre, float range, const std::function<float(const SceneObject&)>& distanceTo) {
    Result lent;
    lent.buffer = Rent();
    EnemyTarget* nearest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (auto& body : lent.buffer->Find([&](std::span<Ref<Collider>> into) { return Physics::OverlapSphere(centre, range, into, mask); })) {
        float distance = distanceTo(body->GetObject());
        auto* enemy = distance < least ? body->GetInParents<EnemyTarget>() : nullptr;
        if (!enemy || enemy->IsBeaten()) continue;
        least = distance;
        nearest = enemy;
    }
    return nearest;
}

Ref<SceneObject> TargetingHelper::GetNearestEnemy(Vector3 origin, float searchRadius, LayerMask mask) {
    Ref<SceneObject> nearest;
    float least = std::numeric_limits<float>::max();
    for (auto& body : Physics::OverlapSphere(origin, searchRadius > 0 ? searchRadius : 9999, mask)) {
        Vector3 offset = body->GetObject().GetPosition() - origin;
        if (float squared = glm::dot(offset, offset); squared < least) {
            least = squared;
            nearest = &body->GetObject();
        }
    }
    return nearest;
}

bool TargetingHelper::HasEnemyWithin(Vector3 origin, float distance, LayerMask mask) {
    return distance > 0 && Physics::CheckSphere(origin, distance, mask);
}

Routine TargetingHelper::WaitEnemyEnters(Ref<SceneObject> origin, float radius, LayerMask mask) {
    while (radius > 0 && origin && !HasEnemyWithin(origin->GetPosition(), radius, mask)) co_await NextFrame{};
}

Vector3 TargetingHelper::ResolveTargetPoint(Vector3 origin, float maxRange, LayerMask mask, Vector3 ahead) {
    maxRange = std::max(maxRange, 0.f);
    Ref<SceneObject> enemy = GetNearestEnemy(origin, maxRange > 0 ? maxRange : 60, mask);
    return enemy ? Shorten(origin, enemy->GetPosition(), maxRange) : origin + ahead * maxRange;
}

Vector3 TargetingHelper::Shorten(Vector3 origin, Vector3 target, float maxRange) {
    float distance = glm::distance(origin, target);
    return maxRange > 0 && distance > maxRange ? origin + (target - origin) / distance * maxRange : target;
}
