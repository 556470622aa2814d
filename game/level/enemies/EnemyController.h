// A zombie, a common boss or a level boss. Each frame it picks the nearest of the hero's side, decides whether it runs,
// attacks or waits behind others, and does it. Pooled ones are made ready each time they are enabled.
//
// Three source files: what it does by itself, its attacks, and what others do to it.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/time/Tween.h"
#include "game/core/Layers.h"
#include "game/hero/DamageInfo.h"
#include "game/level/LevelShared.h"
#include "game/level/SlowFall.h"
#include "game/level/enemies/EnemyLook.h"
#include "game/level/enemies/EnemyStats.h"
#include "game/level/enemies/EnemyTarget.h"

class Animator;
class BoostSO;
class DamageController;
class EnemyHolder;
class FieldView;
class KV_SoundSet;
class ParticleEffect;
class ObtainSlowChance;
class ObtainStunChance;
class PassiveSkillValues;
class UIHealthBar;

class EnemyController : public EnemyTarget {
public:
    // ---- what it is
    EnemyType enemyType = EnemyType::Common;
    ::EnemyClass enemyClass = ::EnemyClass::Dragger;
    float attackDelay = 0.5f;           // battle seconds from the beginning of an attack to its hit
    float rangeAttack = 1.5f;
    float rangeMoveAtProtagonist = 4;   // nearer than that it goes straight for its target
    float offsetBar = 0.8f;             // height of its health bar
    bool differentsAttacks = false;
    int amountDifferentsAttacks = 0;
    bool leapAttack = false;            // once in its life
    int leapsSince = 0;                 // the level from which on it does
    float rangeLeap = 5, leapAttackMultiplier = 1.25f, increaseLeapSpeedAttack = 1.5f;
    bool holdEnable = false;
    Needed<EnemyStats> enemyStats;
    float secondsToFall = 0;            // battle seconds from its full health, at least: a giant shows what he can do
    bool solveCollision = true;
    float checkCollisionRadius = 1;
    LayerMask solveCollisionLayer = LayerMask::Of(Layer::Enemy);

    // ---- its parts; those that are not named are found on the object or below it
    Ref<EnemyHolder> holder;
    Ref<Animator> animator;
    Ref<FieldView> fieldView;
    Ref<DamageController> damageController;
    Ref<ParticleEffect> attackEffects, dollarEffects, dollarIncomeEffects, emergeEffects, stunEffects;
    Ref<KV_SoundSet> attackSFX, deathSFX, SFX_Slow, SFX_Stun, SFX_Knockback;
    Usual<KV_SoundSet> SFX_Hit;         // flesh; others say what they are made of

    // ---- what it shares with the battle
    Ref<PassiveSkillValues> PS_BSS_MON_OBT, PS_ALL_KLL_MON_BON;
    Ref<ObtainSlowChance> ps_ObtainSlowChance;
    Ref<ObtainStunChance> ps_ObtainStunChance;
    Ref<BoostSO> boostIncome;
    Ref<EnemyStats> bruteStats;         // whose speed the undead take while a brute lives
    Ref<SharedVoidEvent> onDie;

    // ---- asked by others
    bool IsBoss() const override { return enemyType == EnemyType::Boss; }
    EnemyType GetEnemyType() const { return enemyType; }
    ::EnemyClass GetEnemyClass() const { return enemyClass; }
    const EnemyStats& Stats() const { return overrideStats ? *overrideStats : *enemyStats; }
    const LargeValue& Health() const { return realHealth; }
    float HealthPercent() const;
    bool IsHolder() const { return holdEnable && holder; }
    bool IsStunned() const { return stuned; }
    bool IsSlowed() const { return slowed; }

    // ---- told by the spawner
    void ResetEnemy();
    void EmergeEnemy();   // a child: it stays where it is for a moment
    void Presetation();   // a boss: it shows itself first, and can't be hurt meanwhile
    bool IsPresenting() const { return presenting; }
    void OverrideStats(const Ref<EnemyStats>&);
    void ReleaseEnemy();

    // ---- done by weapons and perks
    void ActiveStun();               // until DisableStun
    void StunFor(float seconds);     // battle seconds; a longer stun goes on
    void DisableStun();
    void ApplyMovementSlowPercent(float fraction, float seconds);
    void DisableSlow();
    void Knockback(float distance);
    void ApplyBurnVulnerabilityFactor(float bonus, float seconds);
    void ApplyBurnVulnerabilityPercent(float percent, float seconds) { ApplyBurnVulnerabilityFactor(percent / 100, seconds); }
    float GetBurnVulnerabilityMultiplier() const { return burnVulnMultiplier; }
    void CancelAttack() { attacking = false; }
    void AddAttackMultiplier(float bonus) { attackMultiplier += bonus; }
    void RemoveAttackMultiplier(float bonus) { attackMultiplier = std::max(0.f, attackMultiplier - bonus); }
    void UpdateCurrentSpeed();

    FIELDS(EnemyController, EnemyTarget, enemyType, enemyClass, attackDelay, rangeAttack, rangeMoveAtProtagonist, offsetBar, differentsAttacks,
           amountDifferentsAttacks, leapAttack, leapsSince, rangeLeap, leapAttackMultiplier, increaseLeapSpeedAttack, holdEnable, enemyStats,
           secondsToFall, solveCollision, checkCollisionRadius, solveCollisionLayer, holder, animator, fieldView, damageController, attackEffects,
           dollarEffects, dollarIncomeEffects, emergeEffects, stunEffects, attackSFX, deathSFX, SFX_Slow, SFX_Stun, SFX_Knockback, SFX_Hit, PS_BSS_MON_OBT,
           PS_ALL_KLL_MON_BON, ps_ObtainSlowChance, ps_ObtainStunChance, boostIncome, bruteStats, onDie)
    OPERATIONS(EnemyController, ResetEnemy, EmergeEnemy, Presetation, ReleaseEnemy, ActiveStun, DisableStun, Knockback)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    // EnemyController.cpp
    void ForgetLastLife();
    void Perform(const std::string& entrance);
    void ConfigureStats();
    bool IsHeldUp() const;
    bool LiesAtHisFeet() const;
    void HoldStill(float battleSeconds);
    void UpdatePresetation(float battleSeconds);
    void FindTarget();
    void DecideState();
    bool IsBlocked();
    void KnowWhoIsBefore();
    void Wait();                            // behind others, whom it spurs on
    void StopSpurring();
    float FarthestFight() const;            // from where its target could hit back
    bool IsInReach() const;
    void KeepApart();
    void Move();
    bool Leap(float speed, float squaredDistance);
    void Land();
    void RunAway();
    float CurrentSpeed() const;
    void EnterState(EnemyState);
    void OnGameSpeed(float speed);
    void OnPlayerDeath();

    // EnemyController_Attack.cpp
    void Attack(float battleSeconds);
    void StartAttack();
    LargeValue AttackDamage() const;
    void Attacking(float battleSeconds);
    void Hit(const LargeValue& damage);

    // EnemyController_Hits.cpp
    void OnHitDamage(const DamageInfo&);
    void Bleed(float battleSeconds);
    void Die(DamageOrigin);
    void ThrowBack(float distance);
    bool FleesInsteadOfDying() const;
    void Pay(DamageOrigin);
    void ShowPay(const LargeValue& award, int parts);
    void CheckHeroSkills();
    void UpdateEffects(float battleSeconds);
    void RemoveHealthBar();

    LargeValue damages, realHealth, realStatHealth, realStatDamage, realStatAward, attackingDamage;
    Ref<EnemyStats> overrideStats;
    Ref<Collider> body;
    Vector3 pushed{0};       // what its neighbours still move it by
    int turnToLook = 0;      // for them: not everybody in every frame
    std::vector<Ref<EnemyTarget>> before;  // whom its field view has seen at that check
    int beforeAtCheck = -1;
    EnemyLook look;
    SlowFall fall;
    DamageOrigin lastHitBy = DamageOrigin::Protagonist;
    Ref<UIHealthBar> healthBar;

    Ref<SceneObject> target;
    Ref<DamageController> targetDamageController;

    bool attacking = false, emerging = false, presenting = false;
    bool wasHeldUp = false;  // its animator stood still and must hear again what it does
    bool stuned = false, slowed = false, inLeap = false, leapUsed = false;
    float contAttacking = 0, delayAttacking = 0, contPresentation = 0, contCooldown = 999;
    float slowedDecreaseValue = 1, slowedIncreaseValue = 1, burnVulnMultiplier = 1, cachedAnimSpeed = 1;
    int attackNumber = 0;
    std::optional<Tween> emergingTween;
    float stunLeft = 0, slowLeft = 0, burnVulnLeft = 0;  // a stun of 0 ends when it is told to
    float knockLeft = 0;                                 // seconds on its way there
    Vector3 knockFrom{0}, knockTo{0};

    float contMultiplier = 0, attackMultiplier = 0;
    std::vector<Ref<EnemyController>> buffedEnemies;
};
