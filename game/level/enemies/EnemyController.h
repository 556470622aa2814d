// A zombie, a common boss or a level boss. In each frame it picks the nearest of the hero and his helpers, decides whether it runs,
// attacks or waits behind others, and does it. Pooled ones are made ready each time they are enabled.
//
// EnemyAilments keeps the effects on it that last for a while, such as a stun; EnemyBounty pays for its death. EnemyController.cpp has what
// an enemy does by itself, EnemyController_Hits.cpp how it is hurt and dies.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/time/Tween.h"
#include "game/core/Layers.h"
#include "game/hero/DamageInfo.h"
#include "game/level/LevelShared.h"
#include "game/level/enemies/abilities/EnemyBlow.h"
#include "game/level/enemies/abilities/EnemyCheer.h"
#include "game/level/enemies/crowd/ElbowRoom.h"
#include "game/level/enemies/crowd/EnemyQueue.h"
#include "game/level/enemies/looks/EnemyLook.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/level/enemies/EnemyTarget.h"

class Animator;
class DamageController;
class EnemyAilments;
class EnemyBounty;
class FieldView;
class KV_SoundSet;
class ParticleEffect;
class Sprite;
class UIHealthBar;

class EnemyController : public EnemyTarget {
public:
    // ---- what it is
    EnemyType enemyType = EnemyType::Common;
    ::EnemyClass enemyClass = ::EnemyClass::Dragger;
    float attackDelay = 0.5f;           // battle seconds from the beginning of an attack to its hit
    float rangeAttack = 1.5f;           // metres from its target within which it attacks
    float rangeMoveAtProtagonist = 4;   // nearer than that it goes straight for its target
    float offsetBar = 0.8f;             // height of its health bar
    bool differentsAttacks = false;     // whether it has several attacks, which its animator plays in turn
    int amountDifferentsAttacks = 0;
    bool leapAttack = false;            // whether it leaps at its target, once in its life
    float rangeLeap = 5, leapAttackMultiplier = 1.25f, increaseLeapSpeedAttack = 1.5f;
    Needed<EnemyStats> enemyStats;
    bool solveCollision = true;
    LayerMask solveCollisionLayer = LayerMask::Of(Layer::Enemy);

    Needed<EnemyAilments> ailments;
    Needed<EnemyBounty> bounty;

    // ---- its other parts; those that are not named are found on the object or below it
    Ref<Animator> animator;
    Ref<FieldView> fieldView;
    Ref<DamageController> damageController;
    Ref<ParticleEffect> attackEffects, emergeEffects;
    Ref<KV_SoundSet> attackSFX, deathSFX;
    Usual<KV_SoundSet> SFX_HitByHero;   // when the hero hits it, heard above all other blows
    Usual<KV_SoundSet> SFX_Hit;         // flesh, unless the enemy is made of something else

    // ---- what it shares with the battle
    Ref<EnemyStats> bruteStats;         // an Undead runs at the speed in these while a Brute lives
    Ref<SharedVoidEvent> onDie;

    // ---- asked by others
    bool IsBoss() const override { return enemyType == EnemyType::Boss; }
    bool BearOnBar(const Ref<Sprite>& sign);  // shows a sign on its health bar; returns whether the bar is visible
    bool IsGreat() const { return enemyClass == ::EnemyClass::Brute; }  // a brute or a giant, whose blows aren't interrupted by hits
    EnemyType GetEnemyType() const { return enemyType; }
    ::EnemyClass GetEnemyClass() const { return enemyClass; }
    const EnemyStats& Stats() const { return overrideStats ? *overrideStats : *enemyStats; }
    const LargeValue& Health() const { return realHealth; }
    float HealthPercent() const;

    // ---- told by the spawner
    void ComeOutOfFog() { look.ComeOutOfFog(); }
    void EmergeEnemy();    // rises from the ground, and stays there for a moment: for enemies that another one has called
    void Presentation();   // plays a boss's entrance, during which the boss can't be hurt
    bool IsPresenting() const { return presenting; }
    bool IsFighting() const;  // it has entered, and neither fallen nor fled
    void LeapAgain();         // allows it one more leap; if it stands near its target, it jumps back first
    void OverrideStats(const Ref<EnemyStats>&);
    void ReleaseEnemy();

    // ---- told by others of its kind, and by what is done to it
    void CancelAttack();
    void AddAttackMultiplier(float bonus) { blow.bonus += bonus; }
    void RemoveAttackMultiplier(float bonus) { blow.bonus = std::max(0.f, blow.bonus - bonus); }
    void UpdateCurrentSpeed();
    void UpdateAnimationSpeed();  // sets it to the battle's speed, or to 0 while the enemy is stunned

    FIELDS(EnemyController, EnemyTarget, enemyType, enemyClass, attackDelay, rangeAttack, rangeMoveAtProtagonist, offsetBar, differentsAttacks,
           amountDifferentsAttacks, leapAttack, rangeLeap, leapAttackMultiplier, increaseLeapSpeedAttack, enemyStats, solveCollision,
           solveCollisionLayer, ailments, bounty, animator, fieldView, damageController, attackEffects, emergeEffects, attackSFX,
           deathSFX, SFX_HitByHero, SFX_Hit, bruteStats, onDie)
    OPERATIONS(EnemyController, EmergeEnemy, Presentation, ReleaseEnemy)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    // EnemyController.cpp
    void ForgetLastLife();
    void Listen(bool isOn);
    void Perform(const std::string& entrance);
    void ConfigureStats();
    bool IsHeldUp() const;
    bool IsPassed() const;  // by the hero
    float GetSecondsToFade() const;
    void HoldStill(float battleSeconds);
    void UpdatePresentation(float battleSeconds);
    void FindTarget();
    void DecideState();
    float FarthestFight() const;  // metres from which it may fight the hero: farther away, his weapon couldn't hit it back
    bool IsInReach() const;
    void Move();
    bool Leap(float speed, float squaredDistance);
    void Land();
    void RunAway();
    void Attack(float battleSeconds);
    void Hit(const LargeValue& damage);
    float CurrentSpeed() const;
    void EnterState(EnemyState);
    void OnGameSpeed(float speed);
    void OnPlayerDeath();

    // EnemyController_Hits.cpp
    void OnHitDamage(const DamageInfo&);
    void Die(DamageOrigin);
    void Flee();
    void Fall();
    bool FleesInsteadOfDying() const;
    void GiveHealthBar(float scale);
    void RemoveHealthBar();
    void OnVictory();

    LargeValue damages, realHealth, realStatHealth, realStatDamage, realStatAward;
    Ref<EnemyStats> overrideStats;
    Ref<Collider> body;
    ElbowRoom elbowRoom;
    EnemyQueue queue;
    EnemyLook look;
    Ref<UIHealthBar> healthBar;

    Ref<SceneObject> target;
    Ref<DamageController> targetDamageController;

    bool emerging = false, presenting = false;
    bool wasHeldUp = false;  // it stood still in the last frame, so its animator must be told again what it does
    bool inLeap = false, leapUsed = false;
    float contPresentation = 0;
    std::optional<Tween> emergingTween;

    EnemyBlow blow;
    EnemyCheer cheer;  // strengthens the enemies in front of it while it waits
};
