// Drives the hero through a level: he runs along the road, stops for whoever comes within reach of his weapon, fights,
// dies, and runs on when a level is over. Two source files: what he does, and his health and damage.
#pragma once
#include "engine/time/Tween.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/core/state/KV_GameState.h"
#include "game/hero/DamageInfo.h"
#include "game/hero/data/HeroData.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/level/LevelShared.h"
#include "game/level/enemies/EnemyTarget.h"
#include "game/level/speed/GameSpeed.h"

class AlliesController;
class AnimatorController;
class BoostSO;
class ChallengeConfiguration;
class DamageController;
class DodgeController;
class Hero;
class HeroSkills;
class KV_SaveGroup;
class KV_SoundSet;
class ParticleEffect;
class PassiveSkillValues;
class ShieldRuntime;
class Speed2XBoost;
class UIHealthBar;
class WeaponController;

class PlayerController : public Component {
public:
    // ---- what designers set
    Needed<HeroDataValueList> heros;
    Needed<KV_SaveGroup> saveGroup;
    float timeToBackRunEndLevel = 2;   // seconds after which he runs on when a level is over
    Needed<SceneObject> character;     // holds his figure, and turns
    Needed<DamageController> damageController;
    Needed<HeroSkills> skills;
    Ref<DodgeController> dodgeController;
    Ref<AlliesController> alliesController;
    Ref<ShieldRuntime> shieldRuntime;
    Ref<AnimatorController> baseCharacterController, escapeController;  // at a crate, and on the run
    Ref<KV_SoundSet> kickSound, SFX_AnyHeal, SFX_Shield, SFX_Dodge, SFX_Invulnerability, SFX_Footsteps;
    Ref<ParticleEffect> fxUpgrade, fxWind, fxInputFast, fxInputBoostFast;
    Ref<SceneObject> fxShield, effectsToDisableOnDeath;
    Ref<Speed2XBoost> boostSpeed;
    Ref<BoostSO> boostDamage, boostReductionDamage;

    // ---- what he shares with the battle
    Needed<HeroDataVariable> heroData;
    Needed<SharedInt> currentHero;
    Needed<SharedBool> playerAttacking;
    Needed<SharedFloat> speed;         // metres in a second of battle time
    Ref<SharedFloat> reach;            // published: from how far the weapon in his hand hits somebody's body
    Needed<SharedLargeValue> protagonistHealth, protagonistDamage;
    Needed<WeaponDataVariable> weaponData;
    Needed<SharedSceneObject> protagonist;
    Needed<GameSpeed> gameSpeed;
    Needed<InputModeVariable> inputMode;
    Needed<KV_GameStateVariable> gameState;
    Ref<SharedBool> boosSpawned, finalChallenge, inTutorial, alliesSection, keepRunningAttack, stuckGame, challengeMode, feverActive,
        isBlendingCamera, changedWeaponButton;  // the last: he changes it by the button of the battle
    Ref<SharedVariable<Ref<ChallengeConfiguration>>> challengeConfiguration;
    Ref<SharedSceneObject> crateObject;
    Usual<SceneObjectListVariable> allyUnits;  // helpers on the road
    Ref<SharedFloat> porcentageCompleted;
    Ref<SharedVoidEvent> onLoadLevel, onUpgradeHealth, onUpgradeDamage, onUpgradeIncome, beforeUnloadLevel, endSlot,
        onInputClick, onLevelWin, challengeWin, completeChallenge, onChallengeLose, openChest, onEndCrate;
    Ref<SharedVoidEvent> onPlayerDie;
    Ref<GameCamerasEvent> gameCamerasEvent;
    Ref<ShakeCameraTypeEvent> shakeCameraEvent;

    PlayerState CurrentState() const { return currentState; }
    bool AttackingAndRunning() const { return attackingAndRunning; }
    Ref<::Hero> GetHero() const { return hero; }
    Ref<UIHealthBar> HealthBar() const { return healthBar; }
    bool TargetIsBoss() const;
    bool CanPlay() const;
    float WeaponMultiplier() const;  // of the weapon in his hand

    // ---- health and damage
    LargeValue TotalHealth() const;
    LargeValue TotalDamage() const;
    const LargeValue& Health() const { return realHealth; }
    float PercentHealth() const;
    LargeValue GetTotalDPSAttack() const;  // in a second, as the player sees it: without chance
    void Heal(const LargeValue&, bool playSound = true, bool applyBonus = true);
    void SetExternalHealingReceivedBonus(float percent) { externalHealingReceivedBonusPercent = percent; }
    void ClearExternalHealingReceivedBonus() { externalHealingReceivedBonusPercent = 0; }

    FIELDS(PlayerController, Component, heros, saveGroup, timeToBackRunEndLevel, character, damageController, skills, dodgeController,
           alliesController, shieldRuntime, baseCharacterController, escapeController, kickSound, SFX_AnyHeal, SFX_Shield, SFX_Dodge,
           SFX_Invulnerability, SFX_Footsteps, fxUpgrade, fxWind, fxInputFast, fxInputBoostFast, fxShield, effectsToDisableOnDeath,
           boostSpeed, boostDamage, boostReductionDamage, feverActive, isBlendingCamera, changedWeaponButton, challengeConfiguration,
           crateObject, openChest, onEndCrate, heroData, currentHero, playerAttacking, speed, reach, protagonistHealth, protagonistDamage,
           weaponData, protagonist, gameSpeed, inputMode, gameState, boosSpawned, finalChallenge, inTutorial, alliesSection,
           keepRunningAttack, stuckGame, challengeMode, porcentageCompleted, onLoadLevel, onUpgradeHealth, onUpgradeDamage,
           onUpgradeIncome, beforeUnloadLevel, endSlot, onInputClick, onLevelWin, challengeWin, completeChallenge, onChallengeLose,
           onPlayerDie, gameCamerasEvent, shakeCameraEvent, allyUnits)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnStep() override;
    int GetOrder() const override { return -20; }

private:
    // PlayerController.cpp
    void ListenToBattle();
    void ListenToSkills();
    void EquipHero(int index);
    void ApplyWeapon();
    void HoldWeapon();
    void DropDeadTarget();
    void ChooseTarget();
    void CheckState();
    bool MayRunOn() const;
    bool IsFollowed() const;
    void ChangeState(PlayerState);
    void BeginState();
    void TellAllies(PlayerState);
    void RequestCamera(GameCameras);
    void Move(float direction = 1);
    void FaceAhead();
    void ResumeRunning();
    void UpdateFXWind();
    void OnLevelLoaded();
    void OnSlotEnd();
    void OnWeaponAttack();
    void OnEndCrate();
    void CheckCrate();
    bool CanRunAfterWin() const;
    void SetAlliesSection(bool isOpen);
    void OnWon();
    void OnStopped() { ChangeState(PlayerState::Idle); }
    void OnEscape();
    void OnTutorial(bool isHeld);
    void OnTap();
    void SlowDownTime();

    // PlayerController_Health.cpp
    void AttackTarget();
    LargeValue GetWeaponDamage() const;
    bool Dodges() const;
    LargeValue ReduceDamage(const LargeValue& damage) const;
    void Revive();
    void EndInvulnerability();
    void UpdatePassiveSkills();
    void HealPercent(const PassiveSkillValues&);
    void Recount();
    void HitDamage(const DamageInfo&);
    void KeepHealthFraction();
    void Die();
    void ShowHealth();
    void HideHealth();

    Ref<::Hero> hero;
    std::vector<Ref<::Hero>> warmedHeros;  // by their index; made once
    Ref<EnemyTarget> target;
    Ref<UIHealthBar> healthBar;
    PlayerState currentState = PlayerState::Idle, lastState = PlayerState::Idle;
    bool canBackRun = true, attackingAndRunning = false, changedWeapon = false, hasBegun = false, changingWeapon = false;
    float contToBackRunEndLevel = 0, externalHealingReceivedBonusPercent = 0, secondsWithoutTarget = 0;
    Tween changingWeaponDelay, invulnerability, slowMotion;
    bool invulnerable = false, PS_INS_INV_USED = false;  // once a level
    double nextTimeCanUsedFxInput = 0;
    KV_PlayingAudio footstepsPlaying;
    Ref<WeaponController> heardWeapon;
    LargeValue damages, realHealth, lastTotalHealth;
};
