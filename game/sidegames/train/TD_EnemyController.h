// One of the dead who run after the train: to its end, unless somebody is in his way or shoots him. A body stays behind with the land.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"

class Animator;
class FigureModel;
class KV_SoundSet;
class ParticleEffect;
class TD_SpawnManager;

class TD_EnemyController : public Component {
public:
    enum class EnemyState { Idle, Running, Died };

    float health = 1, speed = 5;      // metres a second, faster than the train
    float detectionDistance = 20;     // to whoever blocks his way
    Needed<Animator> enemyAnimator;
    Needed<FigureModel> characterRenderer;
    Ref<ParticleEffect> VFX_Hit;
    Ref<KV_SoundSet> deathSFX;

    void Setup(TD_SpawnManager&);  // he begins to run where he stands
    void HitDamage(float);
    EnemyState CurrentState() const { return currentState; }

    FIELDS(TD_EnemyController, Component, health, speed, detectionDistance, enemyAnimator, characterRenderer, VFX_Hit, deathSFX)

protected:
    void OnFrame() override;

private:
    void ChangeState(EnemyState);
    void Run(float seconds);
    bool IsBlocked() const;
    void Die();
    void Flash();
    void Paint(const char* name, float to) const;

    Ref<TD_SpawnManager> horde;
    EnemyState currentState = EnemyState::Idle;
    float currentHealth = 0;
    Interval look{0.1f};  // at whoever stands in his way
    bool noRun = false;
    Tween hitEffect, deadGrayEffect, releaseDelay;
};
