// Whatever the hero's side may attack: an enemy, or the door of the bank.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "game/level/types.h"

class EnemyTarget : public Component {
public:
    Event<> OnDie, OnHit;

    bool Died() const { return currentState == EnemyState::Dead; }
    EnemyState CurrentState() const { return currentState; }
    virtual bool IsBoss() const { return false; }

    FIELDS(EnemyTarget, Component)

protected:
    EnemyState currentState = EnemyState::Idle;
};
