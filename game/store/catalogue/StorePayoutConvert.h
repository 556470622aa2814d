// What the platform's store says that a product pays out, in the game's own words. What it doesn't know is an Error, or the first
// of its kind.
#pragma once
#include "game/economy/types.h"
#include "game/store/types.h"

struct ProductPayout;

namespace StorePayoutConvert {

StoreTypeItem GetStoreTypeItem(const ProductPayout&);
Currency GetStoreTypeCurrency(const ProductPayout&);
BoostType GetStoreTypeBoost(const ProductPayout&);
Rarity GetStoreRarityCard(const ProductPayout&);

}
