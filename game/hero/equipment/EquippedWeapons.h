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

    /// Something else was taken along: the level begins anew with it as soon as the player is back from the sections.
    void BeginAnewLater();

    // With what the hero has learnt.
    LargeValue GetDamage(WeaponSet) const;  // of a single hit
    LargeValue GetDpsValue(WeaponSet) const;
    std::string GetDps(WeaponSet) const;
    std::string GetDpsText(WeaponSet weapon) const { return "DPS " + GetDps(weapon); }

    FIELDS(EquippedWeapons, ConfigAsset, secondWeaponEquipped, onEquipWeapon, skills)

private:
    LargeValue GetHeroDamage() const;
    void OnCloseNavigation();
    void OnRestartLevel();
};
