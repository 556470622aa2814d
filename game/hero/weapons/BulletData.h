// What a shot carries on its way.
#pragma once
#include "engine/physics/LayerMask.h"
#include "game/hero/DamageInfo.h"
#include "game/level/enemies/ailments/BurnEffect.h"
#include "game/level/enemies/EnemyTarget.h"

class KnackExplodeAttackController;

struct BulletData {
    LargeValue Damage;
    Ref<EnemyTarget> Enemy;  // none: it flies straight on
    Vector3 From{0};  // where the shooter stands: what pierces its target flies on away from him
    LayerMask TargetLayer;
    float Speed = 50, BlastRadius = 0;
    bool Penetrable = false, Instantlykill = false, BurnEffect = false, CriticalHit = false;
    float PercentDamagePenetrable = 0.5f;
    float BossMultiplierDamage = 1, EnemyMultiplierDamage = 1;
    ::DamageOrigin DamageOrigin = ::DamageOrigin::Protagonist;
    ::BurnEffectData BurnEffectData;  // for what has a burn effect
    Ref<KnackExplodeAttackController> explodeAttackController;
};

/// The one place where a shot that meets something becomes a hit on it.
void HitWithBullet(const BulletData&, SceneObject& met);
/// Everybody within that radius who is not on the list yet. An enemy counts once, however many bodies it has.
void HitAround(const BulletData&, Vector3 place, float radius, std::vector<Ref<SceneObject>>& alreadyHit);
