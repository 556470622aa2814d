// The hero's figure in battle, with all his weapons: one WeaponController for each stands below it. PlayerController leads it.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/types.h"
#include "game/level/enemies/EnemyTarget.h"

class Animator;
class AuraFX;
class FigureModel;
class HeroData;
class WeaponController;

class Hero : public Component {
public:
    Ref<HeroData> heroData;
    Ref<SceneObject> deathEffect;
    Ref<AuraFX> feverAura;        // glows during a fever, in this hero's colour
    Color rim{1, 0.86f, 0.45f};   // the colour of his outline; nobody else in a crowd has a bright one

    Event<Ref<WeaponController>> OnChangeWeapon;

    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    void ChangeWeapon(WeaponSet);
    void ShowWeapon();
    void HideWeapon();
    void WeaponUpdate();
    void Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit);
    void StopAttack();
    bool WillStrike() const;  // whether an Attack() now would strike, and not just wait
    bool InAttack() const;
    int IndexMultipleAttack() const;
    Ref<WeaponController> CurrentWeapon() const { return currentWeapon; }

    Animator* GetAnimator() const { return animator.Get(); }
    void Die();
    void ResetState();
    void HitEffect() { Flash(0.2f); }
    void ResetHitEffect() { Flash(0); }
    void SetHeadLookAtCamera(bool);  // lifts his head to the camera

    FIELDS(Hero, Component, heroData, deathEffect, feverAura, rim)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    void OnGameSpeed(float);
    void ApplyFever();
    void Glow(bool isFeverish);
    void Flash(float seconds);

    Ref<Animator> animator;
    Ref<FigureModel> figure;
    Ref<WeaponController> currentWeapon;
    std::vector<Ref<WeaponController>> weapons;
    float flash = 0;
};
