// An ally in battle. He keeps the place of his slot, which moves with the hero, and fights with his own weapon: who shoots stays
// in his place, who strikes has a point before the hero and goes from there up to whoever comes near. AlliesController places him
// and tells him what the hero does.
//
// Two source files: what he does, and what he holds and looks like.
#pragma once
#include "engine/time/Tween.h"
#include "game/allies/types.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/HeroData.h"
#include "game/level/enemies/EnemyTarget.h"

class AlliesController;
class AllyData;
class AllyDamageCalculation;
class Animator;
class AnimatorController;
class BoostSO;
class FigureModel;
class LoadAssetTemplate;
class ParticleEffect;
class PassiveSkillValues;
class SlotPosition;
class WeaponController;
class WorldLabel;

class AllyController : public Component {
public:
    enum class AllyState { Idle, Running, Attacking, GettingPosition, Escaping };

    Usual<AllyDamageCalculation> allyDamageCalculation{"AllyDamage"};
    Needed<LoadAssetTemplate> templateWeapons;  // all that allies can hold; he takes his kind's own
    bool forceAttackPosition = false;           // he shoots, but not far: he goes up to them like one who strikes
    Ref<AnimatorController> escapeController;
    Ref<WorldLabel> tierText, nameText;         // seen in the allies section
    Ref<ParticleEffect> mergeEffect;
    Ref<SceneObject> feverFX;
    Usual<PassiveSkillValues> PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP, PS_ALL_RAN_ATK_IMP, PS_ALL_BSS_DMG_INR, PS_BSS_DMG_INR, PS_FVR_ALL;
    Usual<BoostSO> alliesDamageBoost;

    // ---- who he is
    void Configure(const Ref<AllyData>&, SavedAlly, AlliesController&);
    const SavedAlly& GetAllySave() const { return allySave; }
    const Ref<AllyData>& GetAllyData() const { return configuration; }
    const Ref<SlotPosition>& Slot() const { return slot; }
    AllyState State() const { return gait == Gait::Hurries ? AllyState::GettingPosition : state; }
    const Ref<WeaponController>& Weapon() const { return weaponController; }
    const Ref<EnemyTarget>& Target() const { return target; }
    LargeValue GetNormalAllyDPS() const;
    float GetRange() const;                 // round the hero, in which he looks for enemies
    bool CanAttack() const;                 // his target is in that range

    // ---- what the hero does
    void StartAttack(const Ref<EnemyTarget>&, const Ref<SceneObject>& attackPoint);
    void BackRun() { SetState(AllyState::Running); }
    void StopAlly();
    void EscapeAlly();
    void ResetAlly();                       // at once into his place, as a level begins
    void RaiseWeapon();                     // a giant falls
    void PoseAt(const Ref<SceneObject>& point);  // at once, and he keeps beside the hero there until then
    void SetAllieSection(bool isOpen);      // he turns to the player, or back to the road

    // ---- for whoever moves him by hand
    void SetFormationPosition(const Ref<SlotPosition>& to) { slot = to; }
    void IsDragging(bool);
    bool CanInteract() const { return !MoveAnimation.IsRunning() && !Merging; }
    Tween MoveAnimation;
    Ref<AllyController> Merging;  // who is on his way to become a part of him

    // ---- what he looks like
    void MergeFX();         // he has just become stronger, or arrived
    void UpdateAllyTier();  // his dress, his weapon and his label

    FIELDS(AllyController, Component, allyDamageCalculation, templateWeapons, forceAttackPosition, escapeController, tierText, nameText, mergeEffect, feverFX,
           PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP, PS_ALL_RAN_ATK_IMP, PS_ALL_BSS_DMG_INR, PS_BSS_DMG_INR, PS_FVR_ALL, alliesDamageBoost)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnStep() override;
    void OnFrame() override;

private:
    enum class Gait { Stands, Walks, Hurries };

    // AllyController.cpp
    void SetState(AllyState);
    float GetBoost() const;
    void Fight();
    void ChooseTarget();
    bool GoesUpToThem() const;
    bool IsInReach() const;
    Vector3 GetHome() const;
    Vector3 GetWayHome() const;
    bool StandsWell() const;
    Vector3 GetGoal() const;
    Vector3 GetSmallStep(Vector3 goal) const;
    Vector3 GetWayRoundHero(Vector3 goal) const;
    void Walk(Vector3 goal, float seconds);
    void Rest(float seconds);
    void Greet();
    void Escape();
    void ShowGait(Gait);
    void Face(Vector3 way);

    // AllyController_Looks.cpp
    Task<> LoadWeapon();
    void TakeWeapon();
    void PutWeaponAway();
    void OnChangeGameSpeed(float);
    void OnChangeFever();
    void OnBossFighting();
    void ShowTraining();

    Ref<AllyData> configuration;
    SavedAlly allySave;
    Ref<AlliesController> formation;
    Ref<SlotPosition> slot;
    Ref<SceneObject> attackPosition, posePosition;
    Ref<Animator> animator;
    Ref<FigureModel> figure;
    Ref<WeaponController> weaponController;
    Ref<EnemyTarget> target;
    AllyState state = AllyState::Idle;
    Gait gait = Gait::Stands;
    bool isDragged = false;
    float restedSeconds = 0;
    int seenEnemies = -1;  // which look round him he last chose from
};
NAMES(AllyController::AllyState, Idle, Running, Attacking, GettingPosition, Escaping)
