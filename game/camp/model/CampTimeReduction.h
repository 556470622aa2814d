// What it costs to wait less: half an hour for a coupon or a video, or all of it for ingots. Expeditions use it, too.
#pragma once
#include "game/economy/TimeReduction.h"

class CampTimeReduction : public TimeReduction {
public:
    Purchase CoastReduction;     // of one skip

    void PurchaseTimeReduction(std::function<void()> onPurchase) const;
    bool CanRemove() const { return CoastReduction.CanBuy(); }

    std::string GetPriceTextToComplete(float totalMinutes) const;
    bool CanComplete(float totalMinutes) const;
    bool PurchaseTimeComplete(float totalMinutes) const;  // false, and nothing is paid, without enough of it

    FIELDS(CampTimeReduction, TimeReduction, CoastReduction)
};
