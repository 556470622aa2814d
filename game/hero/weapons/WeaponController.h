// A weapon in the hand of the hero or an ally: times its attacks, multiplies the damage by its own factors and delivers the hits. Its
// carrier gives the damage and calls Attack() in every frame in which he has a target; most of these calls only wait.
//
// WeaponController.cpp says when it attacks, WeaponController_Hits.cpp what an attack does to whom.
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
    Ref<AnimatorController> animationController;  // the carrier's movements while he holds it
    FigureWord figure, otherHand;                 // what his right and his left hand hold
    std::string muzzle = "muzzle";                // the joint where shots begin
    bool flings = false;                          // a hit enemy seems to fly back a metre, but its real place stays the same
    bool isHurled = false;                        // thrown by hand: the arm moves before the shot starts, whereas a gun kicks as it goes off
    Ref<ParticleEffect> attackEffect;
    Ref<KV_PoolObject> hitEffect;                 // shown on a target that is hit without a shot
    KV_Dictionary<AttackState, Ref<KV_SoundSet>> stateSoundEffect;  // loops as long as the state lasts
    Ref<FieldView> fieldView;                     // needed for attacks that hit everybody in a cone (AttackConfiguration::RangeAttack)
    Ref<KnackExplodeAttackController> explodeAttackController;
    Usual<HeroSkills> skills{"HeroSkills"};        // quickens the hero; PS_ALL_ATS_INR quickens his allies
    Usual<PassiveSkillValues> PS_ALL_ATS_INR;
    Ref<Knockback> ps_Knockback;
    Ref<DuringFeverObtainMoneyPerAttack> ps_DuringFeverObtainMoneyPerAttack;
    Ref<WhenBelowXIncreaseAttackSpeed> ps_WhenBelowXIncreaseAttackSpeed;

    Event<> OnAttack;  // a shot, a throw or a tick was delivered

    void Show();
    void Hide();
    void SetCarrier(const Ref<Animator>&, const Ref<FigureModel>&, bool isProtagonist);
    void SetHueActive(bool, const Color&);  // lets the weapon glow in that colour
    void WeaponUpdate();  // its carrier calls this in every frame
    void Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit);
    void StopAttack();
    void EnableFever(const std::vector<Ref<KnackData>>&);  // begins to apply these knacks
    void DisableFever() { knacks.clear(); }

    WeaponSet Weapon() const { return data->Weapon; }
    int IndexMultipleAttack() const { return indexMultipleAttack; }
    bool IsOpen() const { return isOpen; }  // shown, and ready for use
    bool InAttack() const { return inAttack; }
    bool WillStrike() const;  // whether an Attack() now would strike: only then the caller has to work out the damage
    float WeaponMultiplier() const { return GetAttack().HitMultiplier(); }

    /// Percent that perks add to its attack speed.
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
    std::vector<Ref<KnackData>> knacks;  // only while the fever lasts
    bool isProtagonist = false, isOpen = false, inAttack = false;
    AttackState attackState = AttackState::Ready;
    float contCooldown = 0, contTick = 0, contIntro = 0, contFrenzy = 0, decreaseCooldown = 0;
    float externalAttackSpeedAdd = 0, adrenalineAttackSpeed = 0;
    double nextSoundTime = 0;
    KV_PlayingAudio stateSound;
    int indexMultipleAttack = 0;

    Strike strike;           // the attack that has begun; it is delivered after strikeDelay
    bool isStriking = false;
    float strikeDelay = 0;
    Throwing throwing = Throwing::No;
    Vector3 thrownAhead{0};
    Ref<ThrownBlade> thrown;
    float sinceCaught = 0;
};
