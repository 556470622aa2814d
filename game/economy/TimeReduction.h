// What it costs to wait less: so many minutes for a coupon or a video, or all of it at once for ingots. Training has one, and so has
// the camp, whose price also counts on expeditions.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/Purchase.h"

class TimeReduction : public ConfigAsset {
public:
    int AmountReduction = 30;       // minutes that one skip removes
    ::Currency Currency = ::Currency::Ingot;
    int BaseValueTimeComplete = 1;  // for each block of the remaining time, also one that has only begun
    int EveryXMinutesTime = 5;      // a block

    int GetPriceToComplete(float remainingMinutes) const;
    Purchase GetPurchaseToComplete(float remainingMinutes) const { return {.Currency = Currency, .Value = GetPriceToComplete(remainingMinutes)}; }

    FIELDS(TimeReduction, ConfigAsset, AmountReduction, Currency, BaseValueTimeComplete, EveryXMinutesTime)
};
