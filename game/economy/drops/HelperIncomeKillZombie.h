// What the store means by "the money of 500 kills": the worth of one ordinary zombie at the player's level, so many times.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/numbers/LargeValue.h"

class EnemyStats;

class HelperIncomeKillZombie : public ConfigAsset {
public:
    Needed<EnemyStats> enemyStats;  // the ordinary zombie's

    bool Override() const;          // the present level has its own awards
    LargeValue StatAward() const;
    double GetAmount(float multiplier) const;
    void EarnMoney(float multiplier) const;
    std::string GetValueString(float multiplier) const;  // with the icon of money

    FIELDS(HelperIncomeKillZombie, ConfigAsset, enemyStats)
    OPERATIONS(HelperIncomeKillZombie, EarnMoney)
};
