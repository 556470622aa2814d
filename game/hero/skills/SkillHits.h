// The passive skills that change the hero's hits, and the hits that he takes. His components call each of these assets at the right moment;
// X and Y are the two numbers of its skill.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/PassiveSkillValues.h"

class EnemyTarget;
class PlayerController;

class CriticalHit : public ConfigAsset {
public:
    float BaseValue = 25;  // percent of extra damage
    Usual<PassiveSkillValues> PS_CRC_OBT, PS_CRC_DMG_INR, PS_CRC_INR, PS_BLW_CRC_INC, PS_CRC_INR_PER_ALL;

    bool Active() const { return PS_CRC_OBT->Active(); }
    bool DoCriticalHit(const LargeValue& health, const LargeValue& totalHealth) const;  // draws whether this hit is critical
    LargeValue GetCriticalHitDamage(const LargeValue& damage) const;

    FIELDS(CriticalHit, ConfigAsset, BaseValue, PS_CRC_OBT, PS_CRC_DMG_INR, PS_CRC_INR, PS_BLW_CRC_INC, PS_CRC_INR_PER_ALL)

private:
    float GetChance(float shareOfHealth) const;  // in percent
};

class Dodge : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_DGC_OBT, PS_BLW_DGC_INR;

    bool Active() const { return PS_DGC_OBT->Active(); }
    bool Dodged(const LargeValue& health, const LargeValue& totalHealth) const;  // draws whether he dodges this hit

    FIELDS(Dodge, ConfigAsset, PS_DGC_OBT, PS_BLW_DGC_INR)
};

/// Every X-th attack on a boss does Y percent more.
class EveryXAttacksOnBosses : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_BSS_ATK_TIM_DMG_MUL;

    bool Active() const { return PS_BSS_ATK_TIM_DMG_MUL->Active(); }
    void Attack(const Ref<EnemyTarget>&);              // counts one attack
    bool IsMultiplierAttack(const Ref<EnemyTarget>&);  // whether this one does more damage; then the count begins anew
    LargeValue GetDamageValue(const LargeValue& damage) const { return damage * PS_BSS_ATK_TIM_DMG_MUL->GetMultiplierPercentY(); }

    FIELDS(EveryXAttacksOnBosses, ConfigAsset, PS_BSS_ATK_TIM_DMG_MUL)

private:
    int counter = 0;
};

/// Blows of the hero throw an enemy back.
class Knockback : public ConfigAsset {
public:
    float Constant = 1, Minimum = 0.25f, Maximum = 1;  // metres
    Usual<PassiveSkillValues> PS_WEA_MEL_KNB_OBT;

    bool Active() const { return PS_WEA_MEL_KNB_OBT->Active(); }
    float GetKnockbackDistance(float weaponMultiplier) const;

    FIELDS(Knockback, ConfigAsset, Constant, Minimum, Maximum, PS_WEA_MEL_KNB_OBT)
};

/// Each attack may slow the next enemy that the hero hits.
class ObtainSlowChance : public ConfigAsset {
public:
    float Constant = 1, SlowPercent = 50, Minimum = 0.25f, Maximum = 6.75f;  // seconds
    Usual<PassiveSkillValues> PS_SLW_OBT;

    bool Active() const { return PS_SLW_OBT->Active(); }
    void Attack(float weaponMultiplier);
    void ResetValues() { getSlow = false; slowDuration = 0; }
    bool GetSlow() const { return Active() && getSlow; }
    float SlowDuration() const { return slowDuration; }
    float SlowPercentValue() const { return SlowPercent / 100; }

    FIELDS(ObtainSlowChance, ConfigAsset, Constant, SlowPercent, Minimum, Maximum, PS_SLW_OBT)

private:
    bool getSlow = false;
    float slowDuration = 0;
};

/// Each hit of the hero may stun an enemy that is no boss.
class ObtainStunChance : public ConfigAsset {
public:
    float Constant = 1, Min = 0.25f, Max = 3;  // seconds
    Usual<PassiveSkillValues> PS_STC_OBT;

    bool Active() const { return PS_STC_OBT->Active(); }
    void SetPlayerController(const Ref<PlayerController>& player) { playerController = player; }
    bool GetStun(float& duration) const;  // draws whether this hit stuns, and for how long

    FIELDS(ObtainStunChance, ConfigAsset, Constant, Min, Max, PS_STC_OBT)

private:
    Ref<PlayerController> playerController;
};

/// Below X percent of his health the hero attacks Y percent faster.
class WhenBelowXIncreaseAttackSpeed : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_BLW_ATS_INR;

    void SetPlayerController(const Ref<PlayerController>& player) { playerController = player; }
    bool AttackSpeedUp() const;
    float GetPercentY() const { return PS_BLW_ATS_INR->GetPercentY(); }
    float GetMultiplierDecreasePercentY() const { return PS_BLW_ATS_INR->GetMultiplierDecreasePercentY(); }

    FIELDS(WhenBelowXIncreaseAttackSpeed, ConfigAsset, PS_BLW_ATS_INR)

private:
    Ref<PlayerController> playerController;
};
