// Finds the enemies in a perk's area, and the nearest one. Units, clouds and fires ask many times a second, so results are lists
// that a common store lends and takes back by itself: a query allocates no memory.
//
//   for (auto& enemy : PerkAreaQuery::QueryEnemies(shape, mask, hero, ahead, place, size)) if (enemy) ...
#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/time/Routine.h"
#include "game/core/Layers.h"
#include "game/level/enemies/EnemyTarget.h"
#include "game/perks/types.h"
#include <functional>

class Collider;

class PerkAreaQuery {
public:
    static constexpr float ConeAngleDegrees = 60;
    struct Buffer;

    /// The enemies found, each once. An entry is empty if its enemy has been removed since, while others were being hit.
    class Result {
    public:
        Result();
        Result(Result&&) noexcept;
        ~Result();
        int Count() const { return int(end() - begin()); }
        const Ref<EnemyTarget>* begin() const;
        const Ref<EnemyTarget>* end() const;
    private:
        friend class PerkAreaQuery;
        std::unique_ptr<Buffer> buffer;
    };

    /// Cylinder and cuboid are centred on effectPosition, a cone begins at the hero. colliderSize: radius, or half the width.
    static Result QueryEnemies(PerkColliderShape, LayerMask, Vector3 heroPosition, Vector3 heroForward, Vector3 effectPosition,
                               float colliderSize, float boxHeight = 3);

    /// The nearest enemy that is alive and doesn't flee, by the caller's distanceTo. It leaves out an enemy by answering infinity.
    static EnemyTarget* FindNearest(LayerMask, Vector3 centre, float range, const std::function<float(const SceneObject&)>& distanceTo);
};

struct TargetingHelper {
    /// With a radius of 0 it looks everywhere.
    static Ref<SceneObject> GetNearestEnemy(Vector3 origin, float searchRadius, LayerMask);
    static bool HasEnemyWithin(Vector3 origin, float distance, LayerMask);
    static Routine WaitEnemyEnters(Ref<SceneObject> origin, float radius, LayerMask);
    /// Where a perk is thrown: at the nearest enemy, else straight ahead, and never farther than maxRange.
    static Vector3 ResolveTargetPoint(Vector3 origin, float maxRange, LayerMask, Vector3 ahead);
    /// Where a throw at the target lands if it reaches only maxRange metres. 0 reaches everywhere.
    static Vector3 Shorten(Vector3 origin, Vector3 target, float maxRange);
};
