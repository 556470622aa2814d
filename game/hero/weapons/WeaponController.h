// One weapon in somebody's hand: it times the attacks, multiplies by its own factors and delivers them. Its carrier gives
// the damage and calls Attack as long as he has a target; most of these calls only wait.
//
// Two source files: when it attacks, and what then happens to whom.
#pragma once
#include "engine/figure/Words.h"
#include "engine/object/Component.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include "game/core/Layers.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/hero/weapons/BulletData.h"
#include "game/hero/weapons/WeaponData.h"

class Animator;
class AnimatorController;
class DuringFeverObtainMoneyPerAttack;
class EnemyController;
class FieldView;
class FigureModel;
class HeroSkills;
class KnackData;
class Knockback;
class ParticleEffect;
class PassiveSkillValues;
class ThrownBlade;
class WhenBelowXIncreaseAttackSpeed;

class WeaponController : public Component {
public:
    Needed<WeaponData> data;
    LayerMask targetLayer = LayerMask::Of(Layer::Enemy);
    Ref<AnimatorController> animationController;  // how it is held and used
    FigureWord figure, otherHand;                 // what is seen in his hands
    std::string muzzle = "muzzle";                // the joint where shots begin
    bool flings = false;                          // who is hit flies back a metre, to the eye alone: he stands where he stood
    bool isHurled = false;                        // the arm moves first; a gun kicks as it goes off
    Ref<ParticleEffect> attackEffect;
    Ref<KV_PoolObject> hitEffect;                 // on whom it hits without a shot
    KV_Dictionary<AttackState, Ref<KV_SoundSet>> stateSoundEffect;  // heard as long as the state lasts
    Ref<FieldView> fieldView;                     // for attacks that hit a whole cone
    Ref<KnackExplodeAttackController> explodeAttackController;
    Usual<HeroSkills> skills{"HeroSkills"};        // quicken the hero, and the last one his allies
    Usual<PassiveSkillValues> PS_ALL_ATS_INR;
    Ref<Knockback> ps_Knockback;
    Ref<DuringFeverObtainMoneyPerAttack> ps_DuringFeverObtainMoneyPerAttack;
    Ref<WhenBelowXIncreaseAttackSpeed> ps_WhenBelowXIncreaseAttackSpeed;

    Event<> OnAttack;  // a shot, a throw or a tick was delivered

    void Show();
    void Hide();
    void SetCarrier(const Ref<Animator>&, const Ref<FigureModel>&, bool isProtagonist);
    void SetHueActive(bool, const Color&);  // it glows in that colour
    void WeaponUpdate();  // its carrier calls it at each of his updates
    void Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit);
    void StopAttack();
    void EnableFever(const std::vector<Ref<KnackData>>&);  // the hero's knacks work from now on
    void DisableFever() { knacks.clear(); }

    WeaponSet Weapon() const { return data->Weapon; }
    int IndexMultipleAttack() const { return indexMultipleAttack; }
    bool IsOpen() const { return isOpen; }  // shown, and ready for use
    bool InAttack() const { return inAttack; }
    bool WillStrike() const;  // an Attack now would begin one: what it costs to know the damage is worth it
    float WeaponMultiplier() const { return GetAttack().HitMultiplier(); }

    /// Percent that perks add to its pace.
    void AddExternalAttackSpeed(float percent) { externalAttackSpeedAdd += std::max(0.f, percent / 100); }
    void RemoveExternalAttackSpeed(float percent) { externalAttackSpeedAdd = std::max(0.f, externalAttackSpeedAdd - percent / 100); }
    void SetAdrenalineAttackSpeed(float share) { adrenalineAttackSpeed = share; }
    void ClearAdrenalineAttackSpeed() { adrenalineAttackSpeed = 0; }

    FIELDS(WeaponController, Component, data, targetLayer, animationController, figure, otherHand, muzzle, flings, isHurled,
           attackEffect, hitEffect, stateSoundEffect, fieldView, explodeAttackController, skills, PS_ALL_ATS_INR, ps_Knockback,
           ps_DuringFeverObtainMoneyPerAttack, ps_WhenBelowXIncreaseAttackSpeed)
    void FindMistakes(Mistakes&) const;

protected:
    void OnFrame() override;
    void OnDisable() override;

private:
    struct Strike {
        Ref<EnemyTarget> target;
        LargeValue damage;
        bool criticalHit = false;
    };
    enum class Throwing { No, Out, Caught };
    const AttackConfiguration& GetAttack() const { return data->GetAttack(indexMultipleAttack); }

    // WeaponController.cpp
    template <class Act> void EachHaste(Act) const;
    float Quicken(float wait) const;
    float CalcValueDelay(float wait) const;
    float CalcSpeedAnimation() const;
    const KnackData* FindKnack(KnackType) const;
    void SetState(AttackState);
    void Intro();
    bool KicksWithShot() const { return GetAttack().BulletPool && !GetAttack().Throw && !isHurled; }
    void BeginAttack(SceneObject& character, const Strike&);
    void Tick(SceneObject& character, const Strike&);
    void Release();
    void WaitForThrown();
    void Announce();
    void NextAttack();

    // WeaponController_Hits.cpp
    Vector3 GetMuzzle() const;
    void Deliver(const Strike&);
    void Throw(const Strike&);
    void HitAtOnce(const Strike&, const LargeValue& damage);
    void HitOne(const BulletData&, SceneObject&);
    void Fling(const EnemyController&) const;
    BulletData MakeBullet(const Strike&) const;
    SceneObject* Shoot(const Quaternion& turn) const;
    void TakeInHand(const std::string& right);

    Ref<Animator> animator;
    Ref<FigureModel> carrierFigure;
    std::vector<Ref<KnackData>> knacks;  // of a fever
    bool isProtagonist = false, isOpen = false, inAttack = false;
    AttackState attackState = AttackState::Ready;
    float contCooldown = 0, contTick = 0, contIntro = 0, contFrenzy = 0, decreaseCooldown = 0;
    float externalAttackSpeedAdd = 0, adrenalineAttackSpeed = 0;
    double nextSoundTime = 0;
    KV_PlayingAudio stateSound;
    int indexMultipleAttack = 0;

    Strike strike;           // begun, and delivered when its delay is over
    bool isStriking = false;
    float strikeDelay = 0;
    Throwing throwing = Throwing::No;
    Vector3 thrownAhead{0};
    Ref<ThrownBlade> thrown;
    float sinceCaught = 0;
};
