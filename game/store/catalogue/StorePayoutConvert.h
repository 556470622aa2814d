// What the platform's store says that a product pays out, in the game's own words. What it doesn't know is an Error, or the first
// of its kind.
#pragma once
#include "game/economy/types.h"
#include "game/store/types.h"

struct ProductPayout;

namespace StorePayoutConvert {

StoreTypeItem GetStoreTypeItem(const ProductPayout&);
Currency GetStoreTypeCurrency(const ProductPayout&);
std::string_view GetSubtype(Currency);  // what the store calls it; "" if it has no word for it
BoostType GetStoreTypeBoost(const ProductPayout&);
Rarity GetStoreRarityCard(const ProductPayout&);

}
