// What a perk's effects know of the moment in which it was fired. Each cast has its own; casters, projectiles and units keep copies.
#pragma once
#include "engine/object/Math.h"
#include "engine/object/Ref.h"
#include "game/perks/cast/PerkAreaQuery.h"

class PerkSO;
class PlayerController;
class SceneObject;

struct PerkExecutionContext {
    Ref<SceneObject> owner;           // the hero
    Vector3 castOrigin{0}, targetPoint{0};
    std::uint32_t enemyMask = 0;      // a bit for each layer
    float value = 0;                  // the perk's, at its level
    float duration = 0, range = 0, colliderSize = 0;  // 0: it has none
    Ref<PerkSO> data;
    Ref<PlayerController> player;

    PerkAreaQuery::Result EnemiesAround(Vector3 place) const;  // in the perk's own area
    bool IsStandingAttack() const;                             // the hero fights on the spot
};
