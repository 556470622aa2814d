#include "game/hero/equipment/EquippedWeapons.h"
#include "engine/shared/Hear.h"
#include "game/core/RunBoard.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/state/RestartLater.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(EquippedWeapons);

void EquippedWeapons::TakeAlong() {
    Hear(TheRun().requestRestartLevel, true, this, &EquippedWeapons::OnRestartLevel);
    RestartLevelLater();
}

void EquippedWeapons::OnRestartLevel() {
    Hear(TheRun().requestRestartLevel, false, this, &EquippedWeapons::OnRestartLevel);
    onEquipWeapon->Raise();
}

LargeValue EquippedWeapons::GetHeroDamage() const { return skills->CalcTotalDamage(TheHero().heroDamage->GetValue()); }
LargeValue EquippedWeapons::GetDamage(WeaponSet weapon) const { return GetHeroDamage() * WeaponManager::GetPlayerWeaponDamage(weapon, 0); }
LargeValue EquippedWeapons::GetDpsValue(WeaponSet weapon) const { return GetHeroDamage() * WeaponManager::GetPlayerDPS(weapon); }
std::string EquippedWeapons::GetDps(WeaponSet weapon) const { return KV_KiloFormat::FormatNumber(double(GetDpsValue(weapon)), true); }
