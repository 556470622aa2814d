// The train's gun, on the last carriage. It follows sideways drags of a finger, and fires as long as the finger is down.
#pragma once
#include "engine/object/Component.h"
#include "game/sidegames/types.h"

class Animator;
class FigureModel;
class KV_PoolObject;
class KV_SoundSet;
class ParticleEffect;
class TD_SpawnManager;
class TD_TrainDetourManager;

class Train : public Component {
public:
    Needed<TD_TrainDetourManager> run;
    Needed<TD_SpawnManager> horde;
    Needed<FigureModel> turrentRoot;        // the part that turns; it has a joint "muzzle"
    Ref<Animator> turretAnimator;
    Ref<ParticleEffect> muzzleEffect;
    Usual<KV_PoolObject> trainBullets;
    Ref<KV_SoundSet> SFX_Shoot;
    float damage = 1, rof = 0.15f;          // seconds between two shots
    float rotationSpeed = 100;              // degrees for a drag as long as the window's shorter side
    float limitRotationY = 60;              // to each side
    float pitch = 2;                        // degrees, downwards

    bool IsShooting() const { return turretState == TD_TurretState::Shooting; }
    float CurrentRotationY() const { return currentRotationY; }
    float DegreesPerPixel() const;

    FIELDS(Train, Component, run, horde, turrentRoot, turretAnimator, muzzleEffect, trainBullets, SFX_Shoot, damage, rof, rotationSpeed,
           limitRotationY, pitch)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void Aim();
    void Shoot(float seconds);
    void SpawnBullet();

    float pivotRotation = 0, currentRotationY = 0;  // degrees: the initial direction, and the offset from it
    float rateCont = 0;
    TD_TurretState turretState = TD_TurretState::Idle;
};
