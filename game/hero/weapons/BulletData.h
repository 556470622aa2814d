// What a shot carries from the weapon to its target: damage, speed and special effects.
#pragma once
#include "engine/physics/LayerMask.h"
#include "game/hero/DamageInfo.h"
#include "game/level/enemies/ailments/BurnEffect.h"
#include "game/level/enemies/EnemyTarget.h"

class KnackExplodeAttackController;

struct BulletData {
    LargeValue Damage;
    Ref<EnemyTarget> Enemy;  // null: the shot flies straight on
    Vector3 From{0};  // where the shooter stands: a piercing shot flies on away from there
    LayerMask TargetLayer;
    float Speed = 50, BlastRadius = 0;
    bool Penetrable = false, Instantlykill = false, BurnEffect = false, CriticalHit = false;
    float PercentDamagePenetrable = 0.5f;
    float BossMultiplierDamage = 1, EnemyMultiplierDamage = 1;
    ::DamageOrigin DamageOrigin = ::DamageOrigin::Protagonist;
    ::BurnEffectData BurnEffectData;  // used when BurnEffect is set
    Ref<KnackExplodeAttackController> explodeAttackController;
};

/// Deals the damage of a shot to the object that it has met, with the factors for bosses, instant kills and burning.
void HitWithBullet(const BulletData&, SceneObject& met);
/// Hits each object within that radius once, however many colliders it has, except for those in alreadyHit, and adds them to that list.
void HitAround(const BulletData&, Vector3 place, float radius, std::vector<Ref<SceneObject>>& alreadyHit);
