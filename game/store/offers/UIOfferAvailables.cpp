/*
 * Keeps a window of cards in step with the running discounts. A discount that begins doesn't open
 * the window directly but asks for a turn, and OpenIfAny() decides when that turn comes. Config()
 * adds cards for active offers that have none yet, while OnEndedOffer() removes them one at a
 * time, so the list survives between openings.
 */
#include "game/store/offers/UIOfferAvailables.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/offers/BundleCards.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/window/UIBundleStore.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIOfferAvailables);

void UIOfferAvailables::OnStart() {
    TheStore().discounts->OnStartOffer.Register(this, &UIOfferAvailables::OnStartOffer);
    TheStore().discounts->OnEndedOffer.Register(this, &UIOfferAvailables::OnEndedOffer);
    TheStore().purchases->PurchaseComplete.Register(this, [this] { if (IsOpen()) Close(); });
}

/// Offers without a card don't open the window.
void UIOfferAvailables::OnStartOffer(const Ref<TimedOffer>& offer) {
    if (offer->BundleStore) LevelBreak::Ask(Occasion::Offer, Moment::Break, {this, &UIOfferAvailables::OpenIfAny});
}

/// The offers may have ended while this waited, and until the store has told its prices, no card can show what is saved.
void UIOfferAvailables::OpenIfAny() {
    Config();
    if (!bundles.empty() && TheStore().purchases->IsInitialized()) Open();
}

/// Creates the missing cards, only when the window opens.
void UIOfferAvailables::Config() {
    for (auto& offer : TheStore().discounts->ExpiringDiscounts) {
        // Config() runs in OpenIfAny() and again in OnOpen(), so without this check an offer would
        // get a second card.
        bool isListed = std::ranges::any_of(bundles, [&](auto& each) { return each.first == offer; });
        if (!offer->BundleStore || !offer->IsActive() || isListed) continue;
        bundles.emplace_back(offer, &TheStore().bundleCards->Create(offer->BundleStore, *cardPlace).GetObject());
    }
    UpdateTitleText();
}

void UIOfferAvailables::OnEndedOffer(const Ref<TimedOffer>& offer) {
    auto listed = std::ranges::find(bundles, offer, [](auto& each) { return each.first; });
    // An offer that has no card, or that ended before the list was next filled, isn't in it.
    if (listed == bundles.end()) return;
    if (listed->second) TheWorld().Destroy(*listed->second);
    // Comes after the card is destroyed, because the entry holds the reference to it, and before
    // the title and the closing, which go by the number of entries left.
    bundles.erase(listed);
    UpdateTitleText();
    if (bundles.empty() && IsOpen()) Close();
}

void UIOfferAvailables::UpdateTitleText() { titleText->SetLocalized(bundles.size() < 2 ? offerAvailableLocalized : offersAvailableLocalized); }

void UIOfferAvailables::OnOpen() {
    // Repeated here because the window can also be opened without OpenIfAny().
    Config();
    scrollRect->ScrollToTop();
    UIGenericWindow::OnOpen();
}
