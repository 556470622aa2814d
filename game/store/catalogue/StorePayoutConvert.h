// Translates what the platform's store says that a product pays out into the game's own enums. Unknown words become Error, or the
// first value of the enum.
#pragma once
#include "game/economy/types.h"
#include "game/store/types.h"

struct ProductPayout;

namespace StorePayoutConvert {

StoreTypeItem GetStoreTypeItem(const ProductPayout&);
Currency GetStoreTypeCurrency(const ProductPayout&);
std::string_view GetSubtype(Currency);  // the store's word for it, or ""
BoostType GetStoreTypeBoost(const ProductPayout&);
Rarity GetStoreRarityCard(const ProductPayout&);

}
