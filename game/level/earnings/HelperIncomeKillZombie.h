// What the store means by "the money of 500 kills": 500 times what a kill on the road pays the player now, so that an offer is worth
// the same to everybody.
#pragma once
#include "engine/object/ConfigAsset.h"
#include <string>

class TotalIncomePerKill;

class HelperIncomeKillZombie : public ConfigAsset {
public:
    Usual<TotalIncomePerKill> totalIncomePerKill;

    double GetAmount(float multiplier) const;
    void EarnMoney(float multiplier) const;
    std::string GetValueString(float multiplier) const;  // with the icon of money

    FIELDS(HelperIncomeKillZombie, ConfigAsset, totalIncomePerKill)
    OPERATIONS(HelperIncomeKillZombie, EarnMoney)
};
