#include "game/camp/model/BuildingUpgradeData.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/Spend.h"
#include "game/facade/GameBoxHelper.h"
#include <cmath>

REGISTER(BuildingUpgradeData);

Purchase BuildingUpgradeData::GetPurchase(int level) const { return {.Currency = Currency, .Value = Saturate<int>(std::ceil(GetCoastToUpgrade(level)))}; }

std::string BuildingUpgradeData::GetCoastToUpgradeText(int level) const {
    return GameBoxHelper::GetEmoji(Currency) + KV_KiloFormat::FormatPrice(GetCoastToUpgrade(level));
}

bool BuildingUpgradeData::HasEnoughToUpgrade(int level) const {
    return CanPay(Currency, GetCoastToUpgrade(level));
}

bool BuildingUpgradeData::BuyUpgrade(int level) const {
    return Spend(Currency, GetCoastToUpgrade(level), "use", "building_upgrade");
}
