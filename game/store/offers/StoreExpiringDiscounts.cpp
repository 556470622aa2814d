/*
 * Relays the start and end events of a list of timed offers and answers questions about a
 * product's running discount. Init() sets the offers going and hooks their events, after which
 * Poll() lets each offer end itself once its time is up. A purchase reported by the store marks
 * the matching offer, which then raises its ended event through the same path.
 */
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "engine/data/Registry.h"
#include "game/store/StoreBoard.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(StoreExpiringDiscounts);
REGISTER(IAPOfferManager);

void StoreExpiringDiscounts::OnEnable() {
    contUpdate.Restart();
    // If this stayed true, Init() would return at once after the asset is enabled again, and no
    // offer would be set going.
    isListening = false;
    OnStartOffer.Reset();
    OnEndedOffer.Reset();
}

/// Forwards an offer's events only after its Init(): an offer that begins inside Init() isn't announced, since nobody listens yet.
void StoreExpiringDiscounts::Init() {
    if (std::exchange(isListening, true)) return;
    for (auto& offer : ExpiringDiscounts) {
        offer->Init();
        offer->OnStartOffer.Register(this, [this](const Ref<TimedOffer>& started) { OnStartOffer.Raise(started); });
        offer->OnEndedOffer.Register(this, [this](const Ref<TimedOffer>& ended) { OnEndedOffer.Raise(ended); });
    }
    TheStore().purchases->PurchaseComplete.Register(this, [this](const StoreProduct& bought) { CheckProductWithDiscount(bought.id); });
}

void StoreExpiringDiscounts::Poll() {
    if (!contUpdate.IsDue()) return;
    for (auto& offer : ExpiringDiscounts) offer->CheckExpiry();
}

void StoreExpiringDiscounts::CheckProductWithDiscount(const std::string& productId) {
    auto offer = std::ranges::find_if(ExpiringDiscounts, [&](auto& each) { return each->IAPItem->IsSoldAs(productId); });
    // Purchases of products without a discount arrive here too and are ignored.
    if (offer != ExpiringDiscounts.end()) (*offer)->SetPurchased();
}

// ---- questions

const ExpiringDiscounts* StoreExpiringDiscounts::FindActive(const std::string& productId) const {
    for (auto& offer : ExpiringDiscounts) if (offer->IsActive() && offer->IAPItem->ProductId == productId) return offer.Get();
    return nullptr;
}

bool StoreExpiringDiscounts::IsOfferWithDiscount(const std::string& productId) const { return FindActive(productId); }

TimeSpan StoreExpiringDiscounts::GetExpiresTimes(const std::string& productId) const {
    auto* offer = FindActive(productId);
    // An empty TimeSpan stands for a product without a running discount.
    return offer ? offer->TimeLeft() : TimeSpan();
}

bool StoreExpiringDiscounts::AlreadyPurchased(const IAPItemData& item) const {
    // Purchased() reads the saved record, so this also finds offers that have ended, which
    // FindActive() leaves out.
    return std::ranges::any_of(ExpiringDiscounts, [&](auto& offer) { return offer->IAPItem->ProductId == item.ProductId && offer->Purchased(); });
}
