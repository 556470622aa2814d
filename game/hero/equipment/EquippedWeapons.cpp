#include "game/hero/equipment/EquippedWeapons.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(EquippedWeapons);

std::string EquippedWeapons::GetDpsText(WeaponSet weapon) const {
    return "DPS " + KV_KiloFormat::FormatNumber(double(WeaponManager::GetPlayerDPS(weapon) * damageValue->GetValue()), true);
}
