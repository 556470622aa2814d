// The price of shortening a wait: a coupon or a video removes some minutes, ingots complete it at once. The hero's training has
// such an asset, and the camp has another for its buildings and for expeditions.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/Purchase.h"

class TimeReduction : public ConfigAsset {
public:
    int AmountReduction = 30;       // minutes removed by one coupon or video
    ::Currency Currency = ::Currency::Ingot;
    int BaseValueTimeComplete = 1;  // price of each block of the remaining time; a block that has begun counts in full
    int EveryXMinutesTime = 5;      // the length of a block

    int GetPriceToComplete(float remainingMinutes) const;
    Purchase GetPurchaseToComplete(float remainingMinutes) const { return {.Currency = Currency, .Value = GetPriceToComplete(remainingMinutes)}; }

    FIELDS(TimeReduction, ConfigAsset, AmountReduction, Currency, BaseValueTimeComplete, EveryXMinutesTime)
};
