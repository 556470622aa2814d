/*
 * Fills a window with the card of the current offer of the day. The card is compared with the
 * offer at each opening, not whenever the offer changes. While the window is open, a purchase or
 * the end of the offer closes it.
 */
#include "game/store/offers/UIOfferOfTheDay.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/offers/BundleCards.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/window/UIBundleStore.h"

REGISTER(UIOfferOfTheDay);

void UIOfferOfTheDay::OnStart() {
    TheStore().purchases->PurchaseComplete.Register(this, [this] { if (IsOpen()) Close(); });
    TheStore().offerOfTheDay->hasOfferOfTheDay->onChange.Register(this, [this](bool isThere) { if (IsOpen() && !isThere) Close(); });
}

void UIOfferOfTheDay::OnOpen() {
    Config();
    UIGenericWindow::OnOpen();
}

/// Creates a new card only when the offer has changed.
void UIOfferOfTheDay::Config() {
    auto bundle = TheStore().offerOfTheDay->HasOfferOfTheDay() ? TheStore().offerOfTheDay->GetBundle() : nullptr;
    // Both are null if there was no offer before and there is none now, so nothing is done then
    // either.
    if (bundle == shown) return;
    TheWorld().DestroyChildren(*cardPlace);
    shown = bundle;
    if (bundle) TheStore().bundleCards->Create(bundle, *cardPlace);
}
