// An ally in battle. It keeps to its slot, which moves with the hero, and fights with the weapon of its kind. A ranged ally shoots from
// its slot; a melee ally has a point in front of the hero, and goes from there up to enemies that come near. The AlliesController creates
// the allies, and tells them what the hero does.
//
// AllyController.cpp has what an ally does, AllyController_Looks.cpp its weapon and its looks.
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
    Needed<LoadAssetTemplate> templateWeapons;  // all weapons of allies, of which it keeps that of its kind
    bool forceAttackPosition = false;           // for a ranged ally with a short range: it goes up to enemies like a melee one
    Ref<AnimatorController> escapeController;
    Ref<WorldLabel> tierText, nameText;         // only shown in the allies section
    Ref<ParticleEffect> mergeEffect;
    Ref<SceneObject> feverFX;
    Usual<PassiveSkillValues> PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP, PS_ALL_RAN_ATK_IMP, PS_ALL_BSS_DMG_INR, PS_BSS_DMG_INR, PS_FVR_ALL;
    Usual<BoostSO> alliesDamageBoost;

    // ---- which ally it is, and how strong
    void Configure(const Ref<AllyData>&, SavedAlly, AlliesController&);
    const SavedAlly& GetAllySave() const { return allySave; }
    const Ref<AllyData>& GetAllyData() const { return configuration; }
    const Ref<SlotPosition>& Slot() const { return slot; }
    AllyState State() const { return gait == Gait::Hurries ? AllyState::GettingPosition : state; }
    const Ref<WeaponController>& Weapon() const { return weaponController; }
    const Ref<EnemyTarget>& Target() const { return target; }
    LargeValue GetNormalAllyDPS() const;
    float GetRange() const;                 // distance from the hero within which it fights enemies
    bool CanAttack() const;                 // its target is alive and in that range

    // ---- what the hero does
    void StartAttack(const Ref<EnemyTarget>&, const Ref<SceneObject>& attackPoint);
    void BackRun() { SetState(AllyState::Running); }
    void StopAlly();
    void EscapeAlly();
    void ResetAlly();                       // puts it into its slot at once, as a level begins
    void RaiseWeapon();                     // a cheer when a giant falls
    void PoseAt(const Ref<SceneObject>& point);  // puts it there at once; until ResetAlly, the point replaces its slot
    void SetAllieSection(bool isOpen);      // turns it to the player, or back to the road

    // ---- for AlliesMoveController, which drags it
    void SetFormationPosition(const Ref<SlotPosition>& to) { slot = to; }
    void IsDragging(bool);
    bool CanInteract() const { return !MoveAnimation.IsRunning() && !Merging; }
    Tween MoveAnimation;
    Ref<AllyController> Merging;  // an equal ally that is on its way to merge into this one

    // ---- how it looks
    void MergeFX();         // for a merge or an arrival
    void UpdateAllyTier();  // its outfit, weapon, size and labels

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
    int seenEnemies = -1;  // GetLooksRound() when it last chose a target
};
NAMES(AllyController::AllyState, Idle, Running, Attacking, GettingPosition, Escaping)
