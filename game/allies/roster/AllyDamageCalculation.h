// Computes how strong an ally is, from the hero's damage, the ally's kind and tier, and the skills that are trained for allies. Nothing of
// it is stored.
#pragma once
#include "game/allies/types.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/weapons/WeaponData.h"

class AlliesManager;
class InputConfiguration;
class PassiveSkillValues;

class AllyDamageCalculation : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP, PS_ALL_RAN_ATK_IMP, PS_ALL_ATS_INR;
    Usual<InputConfiguration> inputConfiguration{"BattleInput"};

    LargeValue GetAllyBaseDamage(const AllySave&) const;
    LargeValue GetAllyDamageOnHit(const AllySave&) const;
    WeaponStrength GetStrength(const AllySave&) const;
    LargeValue GetAllyDPS(const AllySave& ally) const { return GetStrength(ally).GetDPS(); }

    FIELDS(AllyDamageCalculation, ConfigAsset, PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP, PS_ALL_RAN_ATK_IMP, PS_ALL_ATS_INR, inputConfiguration)
};
