#include "game/hero/equipment/EquippedWeapons.h"
#include "engine/shared/Hear.h"
#include "game/core/RunBoard.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(EquippedWeapons);

// ---- once for all that was changed, unless the level begins anew before

void EquippedWeapons::BeginAnewLater() {
    Hear(TheInterface().onCloseTabs, true, this, &EquippedWeapons::OnCloseNavigation);
    Hear(TheRun().requestRestartLevel, true, this, &EquippedWeapons::OnRestartLevel);
}

void EquippedWeapons::OnCloseNavigation() {
    OnRestartLevel();
    TheRun().requestRestartLevel->Raise();
}

void EquippedWeapons::OnRestartLevel() {
    Hear(TheInterface().onCloseTabs, false, this, &EquippedWeapons::OnCloseNavigation);
    Hear(TheRun().requestRestartLevel, false, this, &EquippedWeapons::OnRestartLevel);
    onEquipWeapon->Raise();
}

// ---- how strong they are

LargeValue EquippedWeapons::GetHeroDamage() const { return skills->CalcTotalDamage(TheHero().heroDamage->GetValue()); }
LargeValue EquippedWeapons::GetDamage(WeaponSet weapon) const { return GetHeroDamage() * WeaponManager::GetPlayerWeaponDamage(weapon, 0); }
LargeValue EquippedWeapons::GetDpsValue(WeaponSet weapon) const { return GetHeroDamage() * WeaponManager::GetPlayerDPS(weapon); }
std::string EquippedWeapons::GetDps(WeaponSet weapon) const { return KV_KiloFormat::FormatNumber(double(GetDpsValue(weapon)), true); }
