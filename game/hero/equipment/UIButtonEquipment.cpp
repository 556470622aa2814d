#include "game/hero/equipment/UIButtonEquipment.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIButtonEquipment);

void UIButtonEquipment::OnFirstFrame() {
    EquipmentsManager::OnAddCards().Register(this, &UIButtonEquipment::Refresh);
    EquipmentsManager::OnRemoveCards().Register(this, &UIButtonEquipment::Refresh);
    Check();
}

/// A moment later: who pays with cards has his new level only then.
void UIButtonEquipment::Refresh() {
    check.Kill();
    check = After(this, 0, Clock::Real, [this] { Check(); });
}

/// A bar without a game behind it has no weapons.
void UIButtonEquipment::Check() { upgradeIcon->SetActive(TheWorld().Find<WeaponManager>() && WeaponManager::CanUpgradeAnyWeapon()); }
