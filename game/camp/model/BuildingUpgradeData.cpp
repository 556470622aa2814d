/*
 * Prices, checks and pays for a building's upgrade, all from GetCostToUpgrade, so each call needs
 * the same level.
 */
#include "game/camp/model/BuildingUpgradeData.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Spend.h"
#include <cmath>

REGISTER(BuildingUpgradeData);

// A fraction counts as a whole unit: a cost of 10.2 shows as 11.
Purchase BuildingUpgradeData::GetPurchase(int level) const { return {.Currency = Currency, .Value = Saturate<int>(std::ceil(GetCostToUpgrade(level)))}; }

bool BuildingUpgradeData::HasEnoughToUpgrade(int level) const {
    return CanPay(Currency, GetCostToUpgrade(level));
}

bool BuildingUpgradeData::BuyUpgrade(int level) const {
    return Spend(Currency, GetCostToUpgrade(level), "use", "building_upgrade");
}
