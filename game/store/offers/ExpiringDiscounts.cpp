#include "game/store/offers/ExpiringDiscounts.h"
#include "engine/data/Registry.h"
#include "game/store/products/IAPItemData.h"

REGISTER(ExpiringDiscounts);

void ExpiringDiscounts::FindMistakes(Mistakes& mistakes) const {
    if (!IAPItem->HasProductDiscount) mistakes.Add("IAPItem", "its product has no ProductDiscountId: nothing would be cheaper");
}
