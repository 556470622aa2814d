// Whatever the hero's side may attack: an enemy, or the door of the bank.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include "game/level/types.h"

class EnemyTarget : public Component {
public:
    Event<> OnDie, OnHit;

    bool Died() const { return currentState == EnemyState::Dead; }
    bool IsBeaten() const { return Died() || currentState == EnemyState::Escaping; }
    EnemyState CurrentState() const { return currentState; }
    virtual bool IsBoss() const { return false; }

    FIELDS(EnemyTarget, Component)

protected:
    EnemyState currentState = EnemyState::Idle;
};

/// The nearest target within `range` metres that is alive and doesn't flee, or null. Of two at the same distance it prefers `present`, the
/// caller's present target.
Ref<EnemyTarget> FindNearestEnemy(Vector3 place, float range, const Ref<EnemyTarget>& present = {});

/// The distance squared, which is enough to compare; the greatest number if there is no object.
float SquaredDistance(const Ref<SceneObject>&, const SceneObject& from);
