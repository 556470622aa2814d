/*
 * Takes payment for shortening a wait by one step or for ending it, the latter at a price that
 * follows from the minutes left. Changing the wait itself is up to the caller.
 */
#include "game/camp/model/CampTimeReduction.h"
#include "engine/data/Registry.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/Spend.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(CampTimeReduction);

void CampTimeReduction::PurchaseTimeReduction(std::function<void()> onPurchase) const {
    CoastReduction.Buy(std::move(onPurchase), "use", "building", "");
}

std::string CampTimeReduction::GetPriceTextToComplete(float totalMinutes) const {
    return GameBoxHelper::GetEmoji(Currency) + KV_KiloFormat::FormatPrice(GetPriceToComplete(totalMinutes));
}

bool CampTimeReduction::CanComplete(float totalMinutes) const {
    return CanPay(Currency, GetPriceToComplete(totalMinutes));
}

bool CampTimeReduction::PurchaseTimeComplete(float totalMinutes) const {
    int price = GetPriceToComplete(totalMinutes);
    // A negative price stops here and never reaches Spend.
    return price >= 0 && Spend(Currency, price, "use", "popup_building");
}
