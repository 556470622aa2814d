// What it costs to have a level of training at once, and how much a coupon or a video takes off it.
#pragma once
#include "game/economy/Purchase.h"
#include "engine/object/ConfigAsset.h"

class TreeTrainingTimeReduction : public ConfigAsset {
public:
    int AmountReduction = 30;       // minutes
    ::Currency Currency = ::Currency::Ingot;
    int BaseValueTimeComplete = 1;  // for each block of minutes that has begun
    int EveryXMinutesTime = 5;

    int GetPriceToComplete(float remainingMinutes) const;
    Purchase GetPurchaseToComplete(float remainingMinutes) const { return {.Currency = Currency, .Value = GetPriceToComplete(remainingMinutes)}; }

    FIELDS(TreeTrainingTimeReduction, ConfigAsset, AmountReduction, Currency, BaseValueTimeComplete, EveryXMinutesTime)
};
