#include "game/perks/cast/PerkExecutionContext.h"
#include "game/hero/battle/HeroRun.h"
#include "game/hero/battle/PlayerController.h"
#include "game/perks/data/PerkSO.h"

PerkAreaQuery::Result PerkExecutionContext::EnemiesAround(Vector3 place) const {
    Vector3 hero = owner ? owner->GetPosition() : place, forward = owner ? owner->GetAhead() : Vector3(0, 0, 1);
    return PerkAreaQuery::QueryEnemies(data->colliderShape, enemyMask, hero, forward, place, colliderSize);
}

bool PerkExecutionContext::IsStandingAttack() const {
    return player && player->CurrentState() == PlayerState::Attacking && !player->run->AttackingAndRunning();
}
