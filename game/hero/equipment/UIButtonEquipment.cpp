#include "game/hero/equipment/UIButtonEquipment.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIButtonEquipment);

void UIButtonEquipment::OnFirstFrame() {
    EquipmentsManager::OnAddCards().Register(this, &UIButtonEquipment::Check);
    EquipmentsManager::OnRemoveCards().Register(this, &UIButtonEquipment::Check);
    Check();
}

/// Without a WeaponManager, as in a gallery of screens, there is nothing to upgrade.
void UIButtonEquipment::Check() { upgradeIcon->SetActive(TheWorld().Find<WeaponManager>() && WeaponManager::CanUpgradeAnyWeapon()); }
