#include "game/hero/equipment/EquippedWeapons.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(EquippedWeapons);

void EquippedWeapons::BeginAnewLater() {
    closeNavigation->Unregister(this, &EquippedWeapons::OnCloseNavigation);
    resetLevel->Unregister(this, &EquippedWeapons::OnRestartLevel);
    closeNavigation->Register(this, &EquippedWeapons::OnCloseNavigation);
    resetLevel->Register(this, &EquippedWeapons::OnRestartLevel);
}

void EquippedWeapons::OnCloseNavigation() {
    OnRestartLevel();
    resetLevel->Raise();
}

void EquippedWeapons::OnRestartLevel() {
    closeNavigation->Unregister(this, &EquippedWeapons::OnCloseNavigation);
    resetLevel->Unregister(this, &EquippedWeapons::OnRestartLevel);
    onEquipWeapon->Raise();
}

std::string EquippedWeapons::GetDps(WeaponSet weapon) const {
    return KV_KiloFormat::FormatNumber(double(WeaponManager::GetPlayerDPS(weapon) * damageValue->GetValue()), true);
}
