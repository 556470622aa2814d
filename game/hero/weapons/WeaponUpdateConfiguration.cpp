#include "game/hero/weapons/WeaponUpdateConfiguration.h"
#include "game/core/numbers/LargeValueExtensions.h"

REGISTER(WeaponUpdateConfiguration);

int WeaponUpdateConfiguration::GetCost(int level) const {
    return costs.empty() ? 0 : costs[std::clamp(level, 0, int(costs.size()) - 1)];
}

LargeValue WeaponUpdateConfiguration::GetDamageValue(float damageMultiplier, Rarity rarity, int level) const {
    return LargeValue(damageMultiplier) * LargeValueExtensions::Pow(upgradeCoefficients.Get(rarity, 1), level - 1);
}
