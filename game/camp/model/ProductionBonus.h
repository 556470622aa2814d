// How much a structure adds to what all buildings produce, in percent by level, from level 0 on.
#pragma once
#include "engine/object/ConfigAsset.h"
#include <string>
#include <vector>

class ProductionBonus : public ConfigAsset {
public:
    std::vector<float> Bonus;

    float GetBonus(int level) const;  // levels beyond the list have its last value
    float GetPercent(int level) const { return GetBonus(level) / 100; }
    float GetFullPercent(int level) const { return GetBonus(level) / 100 + 1; }
    std::string GetBonusText(int level) const;  // "7.5%"

    FIELDS(ProductionBonus, ConfigAsset, Bonus)
};
