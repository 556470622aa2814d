// What all weapon screens share.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/weapons/WeaponData.h"

class HeroSkills;

class EquippedWeapons : public ConfigAsset {
public:
    Usual<SharedBool> secondWeaponEquipped;
    Usual<SharedVoidEvent> onEquipWeapon;
    Usual<HeroSkills> skills{"HeroSkills"};

    /// Of a single hit, with what the hero has learnt.
    LargeValue GetDamage(WeaponSet) const;
    /// As a player reads it: "DPS 1.2K".
    std::string GetDps(WeaponSet) const;
    std::string GetDpsText(WeaponSet weapon) const { return "DPS " + GetDps(weapon); }

    FIELDS(EquippedWeapons, ConfigAsset, secondWeaponEquipped, onEquipWeapon, skills)
};
