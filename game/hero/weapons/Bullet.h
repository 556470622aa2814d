// A shot in flight: it follows its target, or flies straight on. It comes from a pool, and flies from Configure() until it hits something or
// timeOfLife is over.
#pragma once
#include "engine/physics/Physics.h"
#include "game/hero/weapons/BulletData.h"

class KV_PoolObject;
class KV_SoundSet;
class ParticleEffect;

class Bullet : public Component {
public:
    float timeOfLife = 5;  // battle seconds
    Ref<KV_PoolObject> collisionEffectPool;
    float radiusCollision = 0.3f;

    virtual void Configure(const BulletData&);

    FIELDS(Bullet, Component, timeOfLife, collisionEffectPool, radiusCollision)

protected:
    void OnCreate() override { damagedTargets.reserve(32); }
    void OnEnable() override { initialized = false; }
    void OnFrame() override;

    virtual void Hit(SceneObject& met);
    virtual void OnNoTarget(float step);
    virtual void EndLife();
    void FlyOn(float step);
    void HitAround(float radius);

    BulletData data;
    bool used = false;

private:
    SceneObject* FindTarget() const;
    void FlyBeyond(const SceneObject& first);
    void CheckWay(Vector3 from, Vector3 to);

    std::vector<Ref<SceneObject>> damagedTargets;  // a flight hits each of them only once
    float lived = 0;
    bool initialized = false;
};

/// Explodes where it hits, or where its life ends.
class BulletMissile : public Bullet {
public:
    Ref<KV_PoolObject> explosion;
    Ref<KV_SoundSet> explosionSFX;
    FIELDS(BulletMissile, Bullet, explosion, explosionSFX)

protected:
    void Hit(SceneObject&) override;
    void OnNoTarget(float step) override { FlyOn(step); }
    void EndLife() override;

private:
    void Explode();
};

/// Opens a portal over the enemy that it hits, from which something heavy drops on everybody who stands there.
class BulletPortal : public Bullet {
public:
    Needed<SceneObject> wc, shot;     // the thing that drops, and the shot that flies to the target
    float startPosY = 6;  // metres
    Ref<KV_SoundSet> explosionSFX;
    Ref<ParticleEffect> wcCollisionEffect, portalEffect;
    void Configure(const BulletData&) override;
    FIELDS(BulletPortal, Bullet, wc, shot, startPosY, explosionSFX, wcCollisionEffect, portalEffect)

protected:
    void OnFrame() override;
    void Hit(SceneObject&) override;
    void OnNoTarget(float) override {}  // stays where it is

private:
    float sinceHit = 0;  // battle seconds
    bool hasFallen = false;
};

/// A shotgun's pellet: it has no target and flies straight on.
class BulletShotgun : public Bullet {
public:
    FIELDS(BulletShotgun, Bullet)
protected:
    void OnNoTarget(float step) override { FlyOn(step); }
};
