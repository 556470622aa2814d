#include "game/hero/weapons/WeaponController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/hero/battle/DamageController.h"
#include "game/hero/weapons/Bullet.h"
#include "game/hero/weapons/ThrownBlade.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/FieldView.h"

REGISTER(WeaponController);

// ---- in the hand

void WeaponController::SetCarrier(const Ref<Animator>& whose, const Ref<FigureModel>& look, bool isHero) {
    animator = whose, carrierFigure = look, isProtagonist = isHero;
}

void WeaponController::Show() {
    GetObject().SetActive(true);
    if (carrierFigure) carrierFigure->Hold("handR", figure);
    if (animator) animator->SetController(animationController);
    inAttack = false;
    indexMultipleAttack = 0;
    contCooldown = 999, contTick = contIntro = contFrenzy = decreaseCooldown = 0;
    attackState = GetAttack().LoadingIntro ? AttackState::WaitIntro : AttackState::Ready;
}

void WeaponController::Hide() {
    if (attackEffect) attackEffect->Stop();
    inAttack = true;
    GetObject().SetActive(false);
}

void WeaponController::OnDisable() {
    if (attackState != AttackState::WaitIntro) inAttack = false;
}

void WeaponController::StopAttack() {
    if (attackEffect) attackEffect->Stop();
    if (animator) animator->SetTrigger("ExitAttack");
    contIntro = 0;
    if (GetAttack().LoadingIntro) attackState = AttackState::WaitIntro;
}

// ---- time

/// Never nothing: a weapon without a pause would fire in every frame.
float WeaponController::CalcValueDelay(float wait) const { return std::max(0.01f, wait * (1 - std::min(externalAttackSpeedAdd, 0.95f))); }

void WeaponController::WeaponUpdate() {
    const AttackConfiguration& attack = GetAttack();
    if (attack.DamageOverTime) return;
    float seconds = BattleDelta(gameSpeed);
    if (attack.ComboAttack) {
        contFrenzy += seconds;
        if (contFrenzy >= CalcValueDelay(attack.FrenzyTimer + attack.AttackCooldown - decreaseCooldown)) decreaseCooldown = 0;
    }
    if (attackState != AttackState::Cooldown || inAttack) return;
    contCooldown += seconds;
    if (contCooldown >= CalcValueDelay(attack.AttackCooldown - decreaseCooldown)) attackState = AttackState::Ready;
}

// ---- attacks

void WeaponController::Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit) {
    if (!target || inAttack) return;
    if (attackState == AttackState::WaitIntro || attackState == AttackState::Intro) return Intro();
    Strike strike{target, damage, criticalHit};
    if (GetAttack().DamageOverTime) Tick(character, strike);
    else BeginAttack(character, strike);
}

void WeaponController::Intro() {
    if (attackState == AttackState::WaitIntro) {
        if (animator) animator->SetTrigger("IntroAttack");
        attackState = AttackState::Intro;
    }
    contIntro += BattleDelta(gameSpeed);
    if (contIntro < CalcValueDelay(GetAttack().TimeLoadingIntro)) return;
    contIntro = 0;
    attackState = AttackState::Ready;
}

static void LookAt(SceneObject& character, const SceneObject& target) {
    Vector3 way = (target.GetPosition() - character.GetPosition()) * Vector3(1, 0, 1);
    if (glm::dot(way, way) > 1e-6f) character.SetTurn(TurnTowards(way));
}

void WeaponController::BeginAttack(SceneObject& character, const Strike& strike) {
    LookAt(character, strike.target->GetObject());
    if (attackState != AttackState::Ready) return;
    const AttackConfiguration& attack = GetAttack();
    contCooldown = 0;
    attackState = AttackState::Cooldown;
    float pace = CalcSpeedAnimation();
    if (attack.ComboAttack) {
        contFrenzy = 0;
        decreaseCooldown = std::min(decreaseCooldown + attack.AttackCooldownDecrease, attack.AttackCooldownMaximumReduction);
        pace += decreaseCooldown;
    }
    if (animator) {
        animator->SetFloat("SpeedAttack", pace);
        animator->SetInteger("MultipleAttack", indexMultipleAttack);
        animator->SetTrigger("Attack");
    }
    if (attack.Throw) inAttack = true, StartRoutine(Throws(strike, character.GetAhead()));
    else StartRoutine(Strikes(strike));
}

Routine WeaponController::Strikes(Strike strike) {
    float wait = CalcValueDelay(GetAttack().AttackDelay);
    for (float waited = 0; waited < wait && GetAttack().AttackDelay > 0; waited += BattleDelta(gameSpeed)) co_await NextFrame{};
    Announce();
    Deliver(strike);
    NextAttack();
}

Routine WeaponController::Throws(Strike strike, Vector3 ahead) {
    float wait = CalcValueDelay(GetAttack().AttackDelay);
    for (float waited = 0; waited < wait; waited += BattleDelta(gameSpeed)) co_await NextFrame{};
    Announce();
    SceneObject* object = Shoot(TurnTowards(ahead));
    Ref<ThrownBlade> blade = object ? object->Get<ThrownBlade>() : nullptr;
    if (blade) {
        Vector3 home = GetMuzzle() * Vector3(1, 0, 1) + Vector3(0, 1.5f, 0);
        BulletData bullet = MakeBullet(strike);
        bullet.Speed *= CalcSpeedAnimation();
        blade->Configure(bullet, home + ahead * GetAttack().DistanceThrow, home);
        while (blade && !blade->IsBack()) co_await NextFrame{};
    }
    if (animator) animator->SetTrigger("BackAttack");
    NextAttack();
    co_await Seconds{0.3};
    inAttack = false;
}

void WeaponController::Announce() {
    if (attackEffect) attackEffect->Restart();
    OnAttack.Raise();
    if (Time::SinceStart() < nextSoundTime) return;
    nextSoundTime = Time::SinceStart() + GetAttack().TimeBetweenSounds;
    KV_AudioHelper::Play(GetAttack().AttackSFX);
}

void WeaponController::NextAttack() {
    int count = data->MultipleAttack ? int(data->AttackConfigurations.size()) : 1;
    indexMultipleAttack = (indexMultipleAttack + 1) % std::max(1, count);
}

// ---- delivering

Vector3 WeaponController::GetMuzzle() const {
    if (carrierFigure && carrierFigure->HasJoint(muzzle)) return carrierFigure->GetJointPosition(muzzle);
    return GetObject().GetPosition() + Vector3(0, 1.2f, 0);
}

BulletData WeaponController::MakeBullet(const Strike& strike) const {
    const AttackConfiguration& attack = GetAttack();
    return {.Damage = strike.damage, .Enemy = strike.target, .TargetLayer = targetLayer, .Speed = attack.BulletSpeed,
            .Penetrable = attack.Penetrable, .Instantlykill = attack.InstantlyKill, .BurnEffect = attack.BurnEffect,
            .CriticalHit = strike.criticalHit, .PercentDamagePenetrable = attack.PercentDamagePenetrable,
            .BossMultiplierDamage = attack.MultiplierDamageBoss, .EnemyMultiplierDamage = attack.MultiplierDamageEnemy,
            .DamageOrigin = isProtagonist ? DamageOrigin::Protagonist : DamageOrigin::Ally, .GameSpeed = gameSpeed};
}

SceneObject* WeaponController::Shoot(const Quaternion& turn) const {
    auto& pool = GetAttack().BulletPool;
    return pool ? pool->Get(GetMuzzle(), turn) : nullptr;
}

void WeaponController::Deliver(const Strike& strike) {
    BulletData bullet = MakeBullet(strike);
    Vector3 ahead = strike.target ? strike.target->GetObject().GetPosition() + Vector3(0, 1, 0) - GetMuzzle() : GetObject().GetAhead();
    if (data->Type == WeaponType::Shotgun) {
        bullet.Enemy = nullptr;  // pellets take whom they meet
        ahead.y = 0;
        for (int i = 1; i <= data->AmountBullet; ++i) {
            float aside = -data->Angle / 2 + float(i) * data->Angle / 2 / float(data->AmountBullet);
            SceneObject* pellet = Shoot(TurnFromDegrees({0, aside, 0}) * TurnTowards(ahead));
            if (auto* shot = pellet ? pellet->Get<Bullet>() : nullptr) shot->Configure(bullet);
        }
    } else if (GetAttack().RangeAttack || !GetAttack().BulletPool) {
        HitAtOnce(strike, strike.damage);
    } else if (SceneObject* object = Shoot(TurnTowards(ahead))) {
        if (auto* shot = object->Get<Bullet>()) shot->Configure(bullet);
    }
}

void WeaponController::Tick(SceneObject& character, const Strike& strike) {
    LookAt(character, strike.target->GetObject());
    if (attackEffect) attackEffect->PlayIfNotPlaying();
    float interval = CalcValueDelay(GetAttack().TickInterval);
    contTick += BattleDelta(gameSpeed);
    if (contTick < interval) return;
    LargeValue damage = strike.damage * (contTick / interval);  // a late tick makes up for it
    contTick = 0;
    Announce();
    HitAtOnce(strike, damage);
    NextAttack();
}

void WeaponController::HitAtOnce(const Strike& strike, const LargeValue& damage) {
    BulletData hit = MakeBullet(strike);
    hit.Damage = damage;
    if (!GetAttack().RangeAttack || !fieldView) {
        if (strike.target) HitWithBullet(hit, strike.target->GetObject());
        return;
    }
    fieldView->Setup(GetAttack().DistanceView, GetAttack().AngleView);
    fieldView->InstantCheck();
    auto seen = fieldView->VisibleTargets();
    for (auto& object : seen)
        if (object) HitWithBullet(hit, *object);
}
