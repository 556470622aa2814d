// A zombie that runs after the train, and ends the run when it reaches it. It waits behind others in its way; dead, it falls back
// with the land.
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
    float detectionDistance = 20;     // metres within which another zombie ahead blocks its way
    Needed<Animator> enemyAnimator;
    Needed<FigureModel> characterRenderer;
    Ref<ParticleEffect> VFX_Hit;
    Ref<KV_SoundSet> deathSFX;

    void Setup(TD_SpawnManager&);  // starts running from where it stands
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
    Interval look{0.1f};  // between checks of the way ahead
    bool noRun = false;
    Tween hitEffect, deadGrayEffect, releaseDelay;
};
