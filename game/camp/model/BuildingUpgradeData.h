// What the upgrades of a building cost, and how long they take. Both are read at the level from which it rises.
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
    Purchase GetPurchase(int level) const;               // the same, for a button
    bool HasEnoughToUpgrade(int level) const;
    bool BuyUpgrade(int level) const;  // only pays: ask BuildingData::CanUpgrade before, and StartUpgrade then

    FIELDS(BuildingUpgradeData, ConfigAsset, Currency, Coast, upgradeTime)
};
