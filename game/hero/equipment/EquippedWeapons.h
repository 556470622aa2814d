// For all weapon screens: computes how strong the hero is with each weapon, and restarts the level when the player chooses another weapon.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/weapons/WeaponData.h"

class HeroSkills;

class EquippedWeapons : public ConfigAsset {
public:
    Usual<SharedBool> secondWeaponEquipped;
    Usual<SharedVoidEvent> onEquipWeapon;  // raised when the level begins anew with the new weapon
    Usual<HeroSkills> skills{"HeroSkills"};

    void TakeAlong();  // asks for the level to begin anew, because another weapon was chosen

    WeaponStrength GetStrength(WeaponSet) const;  // of the weapon in the hero's hand
    LargeValue GetDpsValue(WeaponSet weapon) const { return GetStrength(weapon).GetDPS(); }
    std::string GetDps(WeaponSet) const;
    std::string GetDpsText(WeaponSet weapon) const { return "DPS " + GetDps(weapon); }

    FIELDS(EquippedWeapons, ConfigAsset, secondWeaponEquipped, onEquipWeapon, skills)

private:
    void OnRestartLevel();
};
