// Prices for shortening a construction or an upgrade in the camp: half an hour less for a coupon or a video, or all of it for ingots.
// Expeditions use them, too.
#pragma once
#include "game/economy/TimeReduction.h"

class CampTimeReduction : public TimeReduction {
public:
    Purchase CoastReduction;     // price of shortening it once

    void PurchaseTimeReduction(std::function<void()> onPurchase) const;
    bool CanRemove() const { return CoastReduction.CanBuy(); }

    std::string GetPriceTextToComplete(float totalMinutes) const;
    bool CanComplete(float totalMinutes) const;
    bool PurchaseTimeComplete(float totalMinutes) const;  // false, and nothing is paid, if the player has too little

    FIELDS(CampTimeReduction, TimeReduction, CoastReduction)
};
