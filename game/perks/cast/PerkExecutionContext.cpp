#include "game/perks/cast/PerkExecutionContext.h"
#include "game/hero/battle/HeroRun.h"
#include "game/hero/battle/PlayerController.h"
#include "game/perks/data/PerkSO.h"

PerkAreaQuery::Result PerkExecutionContext::EnemiesAround(Vector3 place) const {
    return PerkAreaQuery::QueryEnemies(data->colliderShape, enemyMask, owner->GetPosition(), owner->GetAhead(), place, colliderSize);
}

bool PerkExecutionContext::IsStandingAttack() const {
    return player->CurrentState() == PlayerState::Attacking && !player->run->AttackingAndRunning();
}
