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
    Usual<SharedVoidEvent> onEquipWeapon;  // when the level begins anew with it
    Usual<HeroSkills> skills{"HeroSkills"};

    void TakeAlong();  // another one was chosen

    WeaponStrength GetStrength(WeaponSet) const;  // in the hero's hand
    LargeValue GetDpsValue(WeaponSet weapon) const { return GetStrength(weapon).GetDPS(); }
    std::string GetDps(WeaponSet) const;
    std::string GetDpsText(WeaponSet weapon) const { return "DPS " + GetDps(weapon); }

    FIELDS(EquippedWeapons, ConfigAsset, secondWeaponEquipped, onEquipWeapon, skills)

private:
    void OnRestartLevel();
};
