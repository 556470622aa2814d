// What it costs to wait less: half an hour for a coupon or a video, or all of it for ingots. Expeditions use it, too.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/economy/Purchase.h"

class CampTimeReduction : public ConfigAsset {
public:
    Purchase CoastReduction;     // of one skip
    int AmountReduction = 30;    // minutes that it removes
    ::Currency Currency = ::Currency::Ingot;
    int BaseValueTimeComplete = 1;  // for each block of the remaining time, also one that has only begun
    int EveryXMinutesTime = 5;      // a block

    void PurchaseTimeReduction(std::function<void()> onPurchase) const;
    bool CanRemove() const { return CoastReduction.CanBuy(); }

    int GetPriceToComplete(float totalMinutes) const;
    Purchase GetPurchaseToComplete(float totalMinutes) const { return {.Currency = Currency, .Value = GetPriceToComplete(totalMinutes)}; }
    std::string GetPriceTextToComplete(float totalMinutes) const;
    bool CanComplete(float totalMinutes) const;
    bool PurchaseTimeComplete(float totalMinutes) const;  // false, and nothing is paid, without enough of it

    FIELDS(CampTimeReduction, ConfigAsset, CoastReduction, AmountReduction, Currency, BaseValueTimeComplete, EveryXMinutesTime)
};
