// What the upgrades of a building cost, and how long they take. Both depend on the level before the upgrade.
#pragma once
#include "game/economy/Purchase.h"
#include "game/economy/rewards/AwardCustomFormula.h"
#include "game/economy/types.h"

class BuildingUpgradeData : public ConfigAsset {
public:
    ::Currency Currency = ::Currency::Material;
    Needed<AwardCustomFormula> Coast;       // the price
    Usual<AwardCustomFormula> upgradeTime;  // seconds

    float GetTimeToUpgrade(int level) const { return upgradeTime->GetValue(level); }
    float GetCostToUpgrade(int level) const { return Coast->GetValue(level); }
    Purchase GetPurchase(int level) const;               // the cost, for a button
    bool HasEnoughToUpgrade(int level) const;
    bool BuyUpgrade(int level) const;  // only pays: check BuildingData::CanUpgrade before, call its StartUpgrade after

    FIELDS(BuildingUpgradeData, ConfigAsset, Currency, Coast, upgradeTime)
};
