// Who stands in a perk's area, and who is near. Units, clouds and fires ask many times a second: the lists are lent out of a common
// store and go back by themselves, so that no question takes memory.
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

    /// Each enemy once. One may go while the others are being hit: then its place is empty.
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

    /// A cylinder and a cuboid lie round the effect, a cone begins at the hero.
    static Result QueryEnemies(PerkColliderShape, LayerMask, Vector3 heroPosition, Vector3 heroForward, Vector3 effectPosition,
                               float colliderSize, float boxHeight = 3);

    /// The nearest one who lives and doesn't flee, as the caller measures; none who is endlessly far.
    static EnemyTarget* FindNearest(LayerMask, Vector3 centre, float range, const std::function<float(const SceneObject&)>& distanceTo);
};

struct TargetingHelper {
    /// With a radius of 0 it looks everywhere.
    static Ref<SceneObject> GetNearestEnemy(Vector3 origin, float searchRadius, LayerMask);
    static bool HasEnemyWithin(Vector3 origin, float distance, LayerMask);
    static Routine WaitEnemyEnters(Ref<SceneObject> origin, float radius, LayerMask);
    /// Where a perk is thrown: at the nearest enemy, as far as it reaches; else ahead.
    static Vector3 ResolveTargetPoint(Vector3 origin, float maxRange, LayerMask, Vector3 ahead);
    /// Where it lands on its way there. With a range of 0 it reaches everywhere.
    static Vector3 Shorten(Vector3 origin, Vector3 target, float maxRange);
};
