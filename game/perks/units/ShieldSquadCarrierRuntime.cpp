/*
 * Moves enemies out of the truck's way while it waits, works and is asked whether it is cleared,
 * and lets the mercenaries out during its work. OnWait and IsCleared add only MakeWay to what
 * PerkUnit does. OnWork adds up `halted` until `rampSeconds` is reached, then calls LetOut and,
 * right after it, End.
 */
#include "game/perks/units/ShieldSquadCarrierRuntime.h"
#include "engine/data/Template.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(ShieldSquadCarrierRuntime);

void ShieldSquadCarrierRuntime::OnWait(float battleSeconds) {
    PerkUnit::OnWait(battleSeconds);
    MakeWay(battleSeconds);
}

bool ShieldSquadCarrierRuntime::IsCleared(float battleSeconds) {
    MakeWay(battleSeconds);
    return PerkUnit::IsCleared(battleSeconds);
}

/// Pushes enemies out of the truck's way, except bosses.
void ShieldSquadCarrierRuntime::MakeWay(float battleSeconds) const {
    constexpr float pace = 9;  // metres a second
    Vector3 here = GetObject().GetPosition();
    // The default sizes give 2.6 + 1.5 = 4.1 metres, more than the 3.0 to a corner of the
    // rectangle tested below.
    for (auto& enemy : PerkAreaQuery::QueryEnemies(PerkColliderShape::Cylinder, Cast().enemyMask, here, {}, here, halfLength + halfWidth)) {
        auto* walker = dynamic_cast<EnemyController*>(enemy.Get());
        if (!walker || walker->IsBoss()) continue;
        Vector3 at = enemy->GetObject().GetPosition(), way = at - here;
        float inside = halfWidth - std::abs(way.x);
        if (inside <= 0 || std::abs(way.z) >= halfLength) continue;
        // An enemy 0.5 m to the side has 1 m to go; a step of 0.02 s moves it 0.18 m, and never
        // past the edge.
        float aside = std::copysign(std::min(inside, pace * battleSeconds), way.x);
        enemy->GetObject().SetPosition(at + Vector3(aside, 0, 0));
    }
}

void ShieldSquadCarrierRuntime::OnWork(float battleSeconds) {
    MakeWay(battleSeconds);
    Patrol(battleSeconds);
    if ((halted += battleSeconds) < rampSeconds) return;
    LetOut();
    End();
}

/// Each mercenary now fights for the perk's whole duration.
void ShieldSquadCarrierRuntime::LetOut() {
    for (auto& place : places) {
        if (!place) continue;
        Vector3 at = place->GetPosition();
        mercenary->Instantiate(at).Get<PerkRuntime>()->Setup(Cast(), at);
    }
}
