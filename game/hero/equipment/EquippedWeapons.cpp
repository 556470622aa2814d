#include "game/hero/equipment/EquippedWeapons.h"
#include "game/core/RunBoard.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(EquippedWeapons);

void EquippedWeapons::BeginAnewLater() {
    TheInterface().onCloseTabs->Unregister(this, &EquippedWeapons::OnCloseNavigation);
    TheRun().requestRestartLevel->Unregister(this, &EquippedWeapons::OnRestartLevel);
    TheInterface().onCloseTabs->Register(this, &EquippedWeapons::OnCloseNavigation);
    TheRun().requestRestartLevel->Register(this, &EquippedWeapons::OnRestartLevel);
}

void EquippedWeapons::OnCloseNavigation() {
    OnRestartLevel();
    TheRun().requestRestartLevel->Raise();
}

void EquippedWeapons::OnRestartLevel() {
    TheInterface().onCloseTabs->Unregister(this, &EquippedWeapons::OnCloseNavigation);
    TheRun().requestRestartLevel->Unregister(this, &EquippedWeapons::OnRestartLevel);
    onEquipWeapon->Raise();
}

LargeValue EquippedWeapons::GetDamage(WeaponSet weapon) const { return TheHero().heroDamage->GetValue() * WeaponManager::GetPlayerWeaponDamage(weapon, 0); }

std::string EquippedWeapons::GetDps(WeaponSet weapon) const {
    return KV_KiloFormat::FormatNumber(double(WeaponManager::GetPlayerDPS(weapon) * TheHero().heroDamage->GetValue()), true);
}
