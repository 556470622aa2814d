#include "game/store/catalogue/BundleStoreData.h"
#include "game/core/registry/AssetsBox.h"
#include "game/store/StoreBoard.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/products/IAPItemData.h"

REGISTER(BundleStoreData);

bool BundleStoreData::CheckUnlock() {
    bool isOutgrown = LastLevel > 0 && AssetsBox::Level() > LastLevel && !TheStore().discounts->IsOfferWithDiscount(NormalProductID());
    return !isOutgrown && StoreEntry::CheckUnlock();
}

const std::vector<IAPItem>& BundleStoreData::Items() const { return iapItem->Items; }
const std::string& BundleStoreData::NormalProductID() const { return iapItem->ProductId; }
std::string BundleStoreData::DiscountProductID() const { return iapItem->HasProductDiscount ? iapItem->ProductDiscountId : ""; }
