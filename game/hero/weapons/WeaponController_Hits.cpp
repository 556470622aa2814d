#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/hero/knacks/KnackExplodeAttackController.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/Bullet.h"
#include "game/hero/weapons/ThrownBlade.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/FieldView.h"
#include "game/level/enemies/ailments/EnemyAilments.h"

void WeaponController::TakeInHand(const std::string& right) {
    if (!carrierFigure) return;
    carrierFigure->Hold("handL", "");
    carrierFigure->Hold("handR", right);  // before the left one, so that shots start from this hand
    carrierFigure->Hold("handL", otherHand);
}

Vector3 WeaponController::GetMuzzle() const {
    if (carrierFigure && carrierFigure->HasJoint(muzzle)) return carrierFigure->GetJointPosition(muzzle);
    return GetObject().GetPosition() + Vector3(0, 1.2f, 0);
}

BulletData WeaponController::MakeBullet(const Strike& given) const {
    const AttackConfiguration& attack = GetAttack();
    DamageOrigin origin = isProtagonist ? DamageOrigin::Protagonist : DamageOrigin::Ally;
    BulletData bullet{.Damage = given.damage, .Enemy = given.target, .From = GetObject().GetPosition(),
                      .TargetLayer = targetLayer, .Speed = attack.BulletSpeed, .BlastRadius = attack.BlastRadius,
                      .Penetrable = attack.Penetrable, .Instantlykill = attack.InstantlyKill, .BurnEffect = attack.BurnEffect,
                      .CriticalHit = given.criticalHit, .PercentDamagePenetrable = attack.PercentDamagePenetrable,
                      .BossMultiplierDamage = attack.MultiplierDamageBoss, .EnemyMultiplierDamage = attack.MultiplierDamageEnemy,
                      .DamageOrigin = origin, .BurnEffectData = {},
                      .explodeAttackController = FindKnack(KnackType::ExplodeAttack) ? explodeAttackController : nullptr};
    if (attack.BurnEffect)
        bullet.BurnEffectData = {origin, given.damage * attack.BurnDamageMultiplierPerTick, attack.BurnTickInterval, attack.MultiplierDamageBoss,
                                 attack.MultiplierDamageEnemy};
    return bullet;
}

SceneObject* WeaponController::Shoot(const Quaternion& turn) const {
    auto& pool = GetAttack().BulletPool;
    return pool ? pool->Get(GetMuzzle(), turn) : nullptr;
}

void WeaponController::Deliver(const Strike& given) {
    if (data->Type != WeaponType::Shotgun && (GetAttack().RangeAttack || !GetAttack().BulletPool)) return HitAtOnce(given, given.damage);
    BulletData bullet = MakeBullet(given);
    Vector3 ahead = given.target ? given.target->GetObject().GetPosition() + Vector3(0, 1, 0) - GetMuzzle() : GetObject().GetAhead();
    if (data->Type == WeaponType::Shotgun) {
        bullet.Enemy = nullptr;  // pellets hit whatever they meet
        ahead.y -= 0.4f;         // low enough for dogs
        // The pellets spread over half of `Angle`. The middle one flies straight, so that no target stands between two.
        for (int i = 0; i < data->AmountBullet; ++i) {
            float aside = float(i - (data->AmountBullet - 1) / 2) * data->Angle / 2 / float(data->AmountBullet);
            SceneObject* pellet = Shoot(TurnFromDegrees({0, aside, 0}) * TurnTowards(ahead));
            if (auto* shot = pellet ? pellet->Get<Bullet>() : nullptr) shot->Configure(bullet);
        }
    } else if (SceneObject* object = Shoot(TurnTowards(ahead))) {
        if (auto* shot = object->Get<Bullet>()) shot->Configure(bullet);
    }
}

void WeaponController::Throw(const Strike& given) {
    SceneObject* object = Shoot(TurnTowards(thrownAhead));
    thrown = object ? object->Get<ThrownBlade>() : nullptr;
    if (!thrown) return;
    TakeInHand("");
    BulletData bullet = MakeBullet(given);
    bullet.Speed *= CalcSpeedAnimation();
    Vector3 home = object->GetPosition() * Vector3(1, 0, 1) + Vector3(0, 1.5f, 0);
    thrown->Configure(bullet, home + thrownAhead * GetAttack().DistanceThrow, home);
}

void WeaponController::HitAtOnce(const Strike& given, const LargeValue& damage) {
    BulletData hit = MakeBullet(given);  // with the whole damage, of which a burn takes its share
    hit.Damage = damage;
    if (!GetAttack().RangeAttack || !fieldView) {
        if (given.target) HitOne(hit, given.target->GetObject());
        return;
    }
    if (isProtagonist) {  // his reach grows with his training
        fieldView->Setup(GetAttack().GetReach(TheBattle().heroReach->GetValue()), GetAttack().AngleView);
    }
    fieldView->InstantCheck();
    for (auto& object : fieldView->VisibleTargets())
        if (object) HitOne(hit, *object);
}

/// Lets a hit enemy seem to fly back, unless it is a giant or in the middle of a blow.
void WeaponController::Fling(const EnemyController& enemy) const {
    if (!flings || enemy.IsGreat() || !enemy.IsFighting() || !enemy.animator) return;
    if (enemy.animator->IsIn("Idle") || enemy.animator->IsIn("Run")) enemy.animator->SetTrigger("Flung");
}

void WeaponController::HitOne(const BulletData& hit, SceneObject& met) {
    if (hitEffect) hitEffect->Get(met.GetPosition() + Vector3(0, 1, 0));
    auto* enemy = met.Get<EnemyController>();
    if (enemy && isProtagonist && data->Type == WeaponType::Melee && ps_Knockback && ps_Knockback->Active())
        enemy->ailments->Knockback(ps_Knockback->GetKnockbackDistance(WeaponMultiplier()));
    HitWithBullet(hit, met);
    if (enemy) Fling(*enemy);
}
