#include "game/hero/weapons/Bullet.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/object/Contains.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/hero/knacks/KnackExplodeAttackController.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/GameSpeed.h"

REGISTER(Bullet);
REGISTER(BulletMissile);
REGISTER(BulletPortal);
REGISTER(BulletShotgun);

void HitWithBullet(const BulletData& bullet, SceneObject& met) {
    auto* receiver = met.Get<DamageController>();
    auto* enemy = met.Get<EnemyController>();
    if (!receiver) return;
    LargeValue damage = bullet.Damage;
    if (enemy) {
        damage *= enemy->IsBoss() ? bullet.BossMultiplierDamage : bullet.EnemyMultiplierDamage;
        if (bullet.Instantlykill && !enemy->IsBoss()) damage = std::max(damage, enemy->Health());
        if (bullet.BurnEffect) damage *= enemy->ailments->GetBurnVulnerabilityMultiplier();
    }
    if (bullet.explodeAttackController) bullet.explodeAttackController->OnAttack(bullet.DamageOrigin, damage, met.GetPosition());
    receiver->HitDamage(DamageInfo(bullet.DamageOrigin, damage, bullet.CriticalHit));
    if (!bullet.BurnEffect) return;
    if (auto* burn = met.Get<BurnEffect>()) burn->ActiveBurn(bullet.BurnEffectData);
}

void HitAround(const BulletData& bullet, Vector3 place, float radius, std::vector<Ref<SceneObject>>& alreadyHit) {
    std::array<Ref<Collider>, 64> near;
    Physics::OverlapSphere(place, radius, near, bullet.TargetLayer);
    for (auto& body : near) {
        Ref<SceneObject> object = body ? &body->GetObject() : nullptr;
        if (!object || Contains(alreadyHit, object)) continue;
        alreadyHit.push_back(object);
        HitWithBullet(bullet, *object);
    }
}

/// Resets everything, because a pool that is full takes back its oldest shot, which may still be in flight.
void Bullet::Configure(const BulletData& given) {
    data = given;
    damagedTargets.clear();
    used = false;
    lived = 0;
    initialized = true;
}

SceneObject* Bullet::FindTarget() const {
    bool lives = data.Enemy && !data.Enemy->Died() && data.Enemy->GetObject().IsActive();
    return lives ? &data.Enemy->GetObject() : nullptr;
}

void Bullet::OnFrame() {
    float seconds = BattleDelta(), step = data.Speed * seconds;
    if (!initialized || seconds <= 0) return;
    Vector3 from = GetObject().GetPosition();
    if (SceneObject* target = FindTarget(); target && !used) {
        Vector3 way = target->GetPosition() + Vector3(0, 1, 0) - from;
        float distance = glm::length(way);
        if (distance <= step) {
            Hit(*target);
        } else {
            GetObject().SetPosition(from + way * (step / distance));
            GetObject().SetTurn(TurnTowards(way));
        }
    } else if (!used) {
        OnNoTarget(step);
        if (GetObject().IsActive()) CheckWay(from, GetObject().GetPosition());
    }
    lived += seconds;
    if (lived >= timeOfLife && GetObject().IsActive()) EndLife();
}

/// Hits whatever lies between the shot's places in two frames: a fast shot skips nothing, and a resting one hits whoever walks into it.
void Bullet::CheckWay(Vector3 from, Vector3 to) {
    float distance = glm::distance(from, to), flown = 0;
    Vector3 ahead = distance > 0 ? (to - from) / distance : GetObject().GetAhead();
    do {
        auto met = Physics::SphereCast(from + ahead * flown, radiusCollision, ahead, distance - flown, data.TargetLayer);
        if (!met) return;
        flown += met->distance + 0.5f;
        Hit(met->collider->GetObject());
    } while (flown < distance && !used && GetObject().IsActive());
}

void Bullet::Hit(SceneObject& met) {
    if (data.Penetrable) {
        if (Contains(damagedTargets, Ref<SceneObject>(&met))) return;
        damagedTargets.emplace_back(&met);
    } else {
        used = true;
    }
    HitWithBullet(data, met);
    if (collisionEffectPool) collisionEffectPool->Get(met.GetPosition() + Vector3(0, 1, 0));
    if (!data.Penetrable) return GetObject().SetActive(false);
    if (damagedTargets.size() == 1) FlyBeyond(met);
}

/// After its first target a piercing shot flies on level, instead of down as it came from the muzzle, to hit those who stand behind.
void Bullet::FlyBeyond(const SceneObject& first) {
    data.Damage *= data.PercentDamagePenetrable;
    data.Enemy = nullptr;
    Vector3 away = (first.GetPosition() - data.From) * Vector3(1, 0, 1);
    if (glm::dot(away, away) > 0.01f) GetObject().SetTurn(TurnTowards(away));
}

void Bullet::OnNoTarget(float step) {
    if (data.Penetrable) FlyOn(step);
    else EndLife();
}
void Bullet::FlyOn(float step) { GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetAhead() * step); }
void Bullet::EndLife() { GetObject().SetActive(false); }

void Bullet::HitAround(float radius) { ::HitAround(data, GetObject().GetPosition(), radius, damagedTargets); }

// ---- missiles

void BulletMissile::Explode() {
    Vector3 at = GetObject().GetPosition();
    KV_AudioHelper::Play(explosionSFX);
    if (explosion) explosion->Get(at);
    HitAround(data.BlastRadius);
}
/// Explodes at the target's place, not where the shot was at the beginning or the end of this frame.
void BulletMissile::Hit(SceneObject& met) {
    GetObject().SetPosition(met.GetPosition() + Vector3(0, 1, 0));
    Explode();
    GetObject().SetActive(false);
}
void BulletMissile::EndLife() {
    Explode();
    Bullet::EndLife();
}

// ---- portals

void BulletPortal::Configure(const BulletData& given) {
    Bullet::Configure(given);
    hasFallen = false;
    wc->SetActive(false);
    shot->SetActive(true);
}

void BulletPortal::Hit(SceneObject& met) {
    used = true;
    shot->SetActive(false);
    GetObject().SetTurn(Quaternion(1, 0, 0, 0));
    sinceHit = 0;
    GetObject().SetPosition(met.GetPosition());
    if (portalEffect) portalEffect->Restart();
}

/// The thing hangs in the portal for a moment, then drops. This counts battle time: otherwise a fast hero would shoot again and again at
/// an enemy that is about to be hit.
void BulletPortal::OnFrame() {
    Bullet::OnFrame();
    if (!used) return;
    sinceHit += BattleDelta();
    if (hasFallen) {
        if (sinceHit > 0.75f) EndLife();
        return;
    }
    float way = std::clamp((sinceHit - 0.22f) / 0.13f, 0.f, 1.f);
    if (way <= 0) return;
    wc->SetActive(true);
    wc->SetLocalPosition({0, startPosY * (1 - way) * (1 - way), 0});
    if (way < 1) return;
    hasFallen = true;
    KV_AudioHelper::Play(explosionSFX);
    if (wcCollisionEffect) wcCollisionEffect->Restart();
    HitAround(data.BlastRadius);
}
