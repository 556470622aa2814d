/*
 * Runs a scene's list of one-time offers: it sets them going on the first frame, checks at
 * intervals whether their time is up, and marks an offer as purchased when its product is bought.
 */
#include "game/store/offers/StoreOneTimeOffersController.h"
#include "engine/data/Registry.h"
#include "game/store/StoreBoard.h"
#include "game/store/offers/OneTimeOffer.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(StoreOneTimeOffersController);

void StoreOneTimeOffersController::OnFirstFrame() {
    TheStore().purchases->PurchaseComplete.Register(this, [this](const StoreProduct& bought) { CheckProductWithDiscount(bought.id); });
    for (auto& offer : oneTimeOffers) offer->Init();
}

void StoreOneTimeOffersController::OnFrame() {
    if (!cont.IsDue()) return;
    for (auto& offer : oneTimeOffers) offer->CheckExpiry();
}

void StoreOneTimeOffersController::CheckProductWithDiscount(const std::string& productId) {
    auto offer = std::ranges::find_if(oneTimeOffers, [&](auto& each) { return each->IAPItem->IsSoldAs(productId); });
    // PurchaseComplete isn't limited to these offers, so a product that matches none is ignored.
    if (offer != oneTimeOffers.end()) (*offer)->SetPurchased();
}
