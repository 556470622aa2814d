/*
 * Reads the card's products through iapItem, which must be set.
 */
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/products/IAPItemData.h"

REGISTER(BundleStoreData);

const std::vector<IAPItem>& BundleStoreData::Items() const { return iapItem->Items; }
const std::string& BundleStoreData::NormalProductID() const { return iapItem->ProductId; }
// Returned by value, since "" has no stored string to refer to.
std::string BundleStoreData::DiscountProductID() const { return iapItem->HasProductDiscount ? iapItem->ProductDiscountId : ""; }
