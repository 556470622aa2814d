#include "game/hero/equipment/UIButtonEquipment.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIButtonEquipment);

void UIButtonEquipment::OnFirstFrame() {
    EquipmentsManager::OnAddCards().Register(this, &UIButtonEquipment::Check);
    EquipmentsManager::OnRemoveCards().Register(this, &UIButtonEquipment::Check);
    Check();
}

/// A bar without a game behind it has no weapons.
void UIButtonEquipment::Check() { upgradeIcon->SetActive(TheWorld().Find<WeaponManager>() && WeaponManager::CanUpgradeAnyWeapon()); }
