// Who fired a perk, where, and with which numbers: for its caster and its effects. Casters, projectiles and units keep copies.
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
    float value = 0;                  // the perk's value at its level
    float duration = 0, range = 0, colliderSize = 0;  // 0: the perk has none
    Ref<PerkSO> data;
    Ref<PlayerController> player;

    PerkAreaQuery::Result EnemiesAround(Vector3 place) const;  // in the perk's area round that place
    bool IsStandingAttack() const;                             // the hero stands still while he attacks
};
