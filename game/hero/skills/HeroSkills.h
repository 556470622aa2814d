// The hero's passive skills in battle: all that his components use, and his health, damage, attack speed and reach with them. What the names
// of the skills mean is explained at SkillType, in game/hero/types.h.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/types.h"

class AfterXAttacksHeal;
class AttackXTimesEarnMoney;
class BelowXGainYHP;
class CriticalHit;
class Dodge;
class EveryXAttacksOnBosses;
class HealIncrease;
class HeroData;
class KillXTimesToHeal;
class ObtainSlowChance;
class ObtainStunChance;
class Regeneration;
class WeaponData;
class WhenBelowXIncreaseAttackSpeed;

class HeroSkills : public ConfigAsset {
public:
    // More health, and more damage, by X percent. PER_ALL: X percent for each ally, Y at most. PER_INC_UPG: Y percent for X levels of income.
    Usual<PassiveSkillValues> PS_HLT_IMP, PS_HLT_OBT_PER_ALL, PS_HLT_INR_PER_INC_UPG;
    Usual<PassiveSkillValues> PS_ATK_IMP, PS_WEA_MEL_ATK_IMP, PS_BSS_DMG_INR, PS_ATK_INR_PER_INC_UPG;
    Usual<PassiveSkillValues> PS_WEA_RAN_RGD_IMP, PS_ATS_IMP, PS_WEA_RAN_ATS_IMP;  // reach, and attack speed
    Usual<PassiveSkillValues> PS_BLW_DMG_RED_OBT;  // below X percent of his health: Y percent less damage
    Usual<PassiveSkillValues> PS_INS_INV;          // once a level he survives with X percent of his health, and is safe for Y seconds
    Usual<PassiveSkillValues> PS_HRD_DEF_HEA, PS_UPG_PUR_HEA;  // heal X percent: at the end of a wave, after an upgrade

    Needed<CriticalHit> ps_CriticalChance;
    Usual<Dodge> ps_Dodge{"Dodge"};
    Usual<Regeneration> ps_Regeneration{"Regeneration"};
    Usual<EveryXAttacksOnBosses> ps_EveryXAttacksOnBosses{"EveryXAttacksOnBosses"};
    Usual<AfterXAttacksHeal> ps_AfterXAttacksHeal{"AfterXAttacksHeal"};
    Usual<BelowXGainYHP> ps_BelowXGainYHP{"BelowXGainYHP"};
    Usual<AttackXTimesEarnMoney> ps_AttackXTimesEarnMoney{"AttackXTimesEarnMoney"};
    Usual<KillXTimesToHeal> ps_KillXTimesToHeal{"KillXTimesToHeal"};
    Usual<ObtainStunChance> ps_ObtainStunChance{"ObtainStunChance"};
    Usual<WhenBelowXIncreaseAttackSpeed> ps_WhenBelowXIncreaseAttackSpeed{"WhenBelowXIncreaseAttackSpeed"};
    Usual<ObtainSlowChance> ps_ObtainSlowChance{"ObtainSlowChance"};
    Usual<HealIncrease> healIncrease;

    // With all lasting bonuses: of the hero who plays, or as if `with` were playing.
    LargeValue CalcTotalHealth(const LargeValue& base, const HeroData* with = nullptr) const;
    LargeValue CalcTotalDamage(const LargeValue& base, const HeroData* with = nullptr) const;

    // With a weapon of that type.
    float GetDamageFactor(WeaponType) const;
    std::array<float, 2> GetHaste(WeaponType) const;  // shares that shorten each wait, one after the other
    float GetSight(const WeaponData&) const;          // metres from which he attacks

    FIELDS(HeroSkills, ConfigAsset, PS_HLT_IMP, PS_HLT_OBT_PER_ALL, PS_HLT_INR_PER_INC_UPG, PS_ATK_IMP, PS_WEA_MEL_ATK_IMP,
           PS_BSS_DMG_INR, PS_ATK_INR_PER_INC_UPG, PS_WEA_RAN_RGD_IMP, PS_ATS_IMP, PS_WEA_RAN_ATS_IMP, PS_BLW_DMG_RED_OBT, PS_INS_INV, PS_HRD_DEF_HEA,
           PS_UPG_PUR_HEA, ps_CriticalChance, ps_Dodge, ps_Regeneration, ps_EveryXAttacksOnBosses, ps_AfterXAttacksHeal,
           ps_BelowXGainYHP, ps_AttackXTimesEarnMoney, ps_KillXTimesToHeal, ps_ObtainStunChance, ps_WhenBelowXIncreaseAttackSpeed,
           ps_ObtainSlowChance, healIncrease)
};
