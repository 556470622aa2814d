#include "game/hero/equipment/EquipmentsAssets.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(EquipmentsAssets);

std::string EquipmentsAssets::GetDpsText(WeaponSet weapon) const {
    return "DPS " + KV_KiloFormat::FormatNumber(double(WeaponManager::GetPlayerDPS(weapon) * damageValue->GetValue()), true);
}
