// What the next level of a weapon costs, in cards of that weapon, and how much damage it adds.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/core/numbers/LargeValue.h"
#include "game/economy/types.h"

class WeaponUpdateConfiguration : public ConfigAsset {
public:
    std::vector<int> costs;                           // cards for the next level, by the present level; the last cost repeats
    KV_Dictionary<Rarity, float> upgradeCoefficients;  // each level multiplies the damage by this

    int GetCost(int level) const;
    LargeValue GetDamageValue(float damageMultiplier, Rarity, int level) const;

    FIELDS(WeaponUpdateConfiguration, ConfigAsset, costs, upgradeCoefficients)
};
