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

WeaponStrength EquippedWeapons::GetStrength(WeaponSet weapon) const {
    WeaponStrength strength = WeaponManager::GetStrength(weapon);
    strength.damage *= skills->CalcTotalDamage(TheHero().heroDamage->GetValue());
    return strength;
}

std::string EquippedWeapons::GetDps(WeaponSet weapon) const { return KV_KiloFormat::FormatNumber(double(GetDpsValue(weapon)), true); }
