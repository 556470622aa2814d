// The hero's health: how much of a hit reaches him, what heals him, and his revival, once in a level.
#pragma once
#include "engine/time/Tween.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/DamageInfo.h"
#include "game/level/LevelShared.h"

class BoostSO;
class DamageController;
class DodgeController;
class HeroSkills;
class KV_SoundSet;
class ParticleEffect;
class PassiveSkillValues;
class PlayerController;
class ShieldRuntime;
class UIHealthBar;

class HeroHealth : public Component {
public:
    Needed<PlayerController> player;
    Needed<DamageController> damageController;
    Needed<DodgeController> dodgeController;
    Needed<ShieldRuntime> shieldRuntime;
    Ref<KV_SoundSet> SFX_AnyHeal, SFX_Shield, SFX_Dodge, SFX_Invulnerability;
    Needed<SceneObject> fxShield;  // shown while he can't be hurt
    Ref<ParticleEffect> fxHeal;    // seen when SFX_AnyHeal is heard

    Usual<HeroSkills> skills{"HeroSkills"};
    Usual<BoostSO> damageReductionBoost;
    Usual<SharedVoidEvent> onUpgradeHealth;

    Event<> onNewTotal;

    LargeValue TotalHealth() const;
    const LargeValue& RealHealth() const { return realHealth; }
    float PercentHealth() const;  // 0 to 1
    Ref<UIHealthBar> HealthBar() const { return healthBar; }

    void Heal(const LargeValue&, bool playSound = true, bool applyBonus = true);
    void HealPercent(const PassiveSkillValues&);
    void SetExternalHealingReceivedBonus(float percent) { externalHealingReceivedBonusPercent = percent; }
    void ClearExternalHealingReceivedBonus() { externalHealingReceivedBonusPercent = 0; }

    // ---- called by PlayerController
    void Reset();  // when a new level begins
    void HoldBar();
    void HideBar();
    void ShowBar();
    void UpdatePassiveSkills();
    void KeepHealthFraction();

    FIELDS(HeroHealth, Component, player, damageController, dodgeController, shieldRuntime, SFX_AnyHeal, SFX_Shield, SFX_Dodge,
           SFX_Invulnerability, fxShield, fxHeal, skills, damageReductionBoost, onUpgradeHealth)

protected:
    void OnFirstFrame() override;
    int GetOrder() const override { return -20; }  // before ShieldRuntime, which must still be up at the hit that breaks it

private:
    void Recount();
    void ShowHealth();
    void HitDamage(const DamageInfo&);
    bool Dodges() const;
    LargeValue ReduceDamage(const LargeValue& damage) const;
    void Revive();
    void EndInvulnerability();

    LargeValue damages, realHealth, lastTotalHealth;
    float externalHealingReceivedBonusPercent = 0;
    bool invulnerable = false, PS_INS_INV_USED = false;  // whether he can't be hurt now; whether he was revived in this level
    Tween invulnerability;
    Ref<UIHealthBar> healthBar;
};
