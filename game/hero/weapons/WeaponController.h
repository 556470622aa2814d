// One weapon in somebody's hand: it times the attacks, multiplies by its own factors and delivers them. Its carrier gives
// the damage and calls Attack as long as he has a target; most of these calls only wait.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/battle/DamageInfo.h"
#include "game/hero/weapons/BulletData.h"
#include "game/hero/weapons/WeaponData.h"

class Animator;
class AnimatorController;
class FieldView;
class FigureModel;
class ParticleEffect;

class WeaponController : public Component {
public:
    Needed<WeaponData> data;
    LayerMask targetLayer = LayerMask::Of(9);
    Ref<AnimatorController> animationController;  // how it is held and used
    std::string figure;                           // what is seen in the hand
    std::string muzzle = "muzzle";                // the joint where shots begin
    Ref<ParticleEffect> attackEffect;
    Ref<FieldView> fieldView;                     // for attacks that hit a whole cone
    Needed<GameSpeed> gameSpeed;

    Event<> OnAttack;  // a shot, a throw or a tick was delivered

    void Show();
    void Hide();
    void SetCarrier(const Ref<Animator>&, const Ref<FigureModel>&, bool isProtagonist);
    void WeaponUpdate();  // its carrier calls it at each of his updates
    void Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit);
    void StopAttack();

    WeaponSet Weapon() const { return data->Weapon; }
    int IndexMultipleAttack() const { return indexMultipleAttack; }
    bool InAttack() const { return inAttack; }
    float WeaponMultiplier() const { return GetAttack().DamageMultiplier; }

    /// Percent that perks add to its pace.
    void AddExternalAttackSpeed(float percent) { externalAttackSpeedAdd += std::max(0.f, percent / 100); }
    void RemoveExternalAttackSpeed(float percent) { externalAttackSpeedAdd = std::max(0.f, externalAttackSpeedAdd - percent / 100); }

    FIELDS(WeaponController, Component, data, targetLayer, animationController, figure, muzzle, attackEffect, fieldView, gameSpeed)

protected:
    void OnDisable() override;

private:
    struct Strike {
        Ref<EnemyTarget> target;
        LargeValue damage;
        bool criticalHit = false;
    };
    const AttackConfiguration& GetAttack() const { return data->GetAttack(indexMultipleAttack); }
    float CalcValueDelay(float wait) const;
    float CalcSpeedAnimation() const { return 1 + externalAttackSpeedAdd; }

    void Intro();
    void BeginAttack(SceneObject& character, const Strike&);
    void Tick(SceneObject& character, const Strike&);
    Routine Strikes(Strike);
    Routine Throws(Strike, Vector3 ahead);
    void Deliver(const Strike&);
    void HitAtOnce(const Strike&, const LargeValue& damage);
    BulletData MakeBullet(const Strike&) const;
    SceneObject* Shoot(const Quaternion& turn) const;
    void Announce();
    void NextAttack();
    Vector3 GetMuzzle() const;

    Ref<Animator> animator;
    Ref<FigureModel> carrierFigure;
    bool isProtagonist = false, inAttack = true;  // what was never shown can't attack
    AttackState attackState = AttackState::Ready;
    float contCooldown = 0, contTick = 0, contIntro = 0, contFrenzy = 0, decreaseCooldown = 0;
    float externalAttackSpeedAdd = 0;
    double nextSoundTime = 0;
    int indexMultipleAttack = 0;
};
