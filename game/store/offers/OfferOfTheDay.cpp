#include "game/store/offers/OfferOfTheDay.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/offers/OneTimeOffer.h"
#include "game/store/products/IAPItemData.h"

REGISTER(OfferOfTheDay);

static const char* productKey = "OfferOfTheDay";

void OfferOfTheDay::Init() {
    watching.Kill();
    WatchForEnd();
}

void OfferOfTheDay::WatchForEnd() {
    hasOfferOfTheDay->SetValue(HasOfferOfTheDay());
    if (HasOfferOfTheDay()) watching = After(this, 1, Clock::Real, [this] { WatchForEnd(); });
}

// ---- the choice

static std::vector<std::string> GetOthers(const std::vector<std::string>& ids, const std::string& previous) {
    std::vector<std::string> others;
    std::ranges::copy_if(ids, std::back_inserter(others), [&](auto& id) { return !id.empty() && id != previous; });
    return others;
}

static float GetWeight(std::size_t others, std::size_t all) { return all == 0 ? 0 : float(others) / float(all); }

std::string OfferOfTheDay::SelectDifferentProduct(const std::vector<std::string>& expiring, const std::vector<std::string>& oneTime,
                                                  const std::string& previous) {
    auto discounts = GetOthers(expiring, previous), offers = GetOthers(oneTime, previous);
    float discountWeight = GetWeight(discounts.size(), expiring.size()), total = discountWeight + GetWeight(offers.size(), oneTime.size());
    if (total == 0) return "";
    if (!oneTime.empty()) {
        bool isOneTime = Random::Range(0.f, total) >= discountWeight && !offers.empty();
        if (isOneTime) return Random::Pick(offers);
    } else if ((!previous.empty() || expiring.size() <= 1) && Random::Range(0, 2) == 1) {
        return "";  // so that not every day has one
    }
    return Random::Pick(discounts);
}

/// The products whose offers ended unbought, including those that ran out while the game was closed.
template <class Offer>
static std::vector<std::string> GetMissed(const std::vector<Ref<Offer>>& offers, bool withBundle) {
    std::vector<std::string> ids;
    for (auto& offer : offers) {
        if (!offer) continue;
        offer->CheckExpiry();
        if (offer->WasMissed() && offer->IAPItem->CanBuy() && (offer->BundleStore || !withBundle)) ids.push_back(offer->IAPItem->ProductId);
    }
    return ids;
}

void OfferOfTheDay::CreateOffer() {
    std::string chosen = SelectDifferentProduct(GetMissed(ExpiringDiscounts, true), GetMissed(OneTimeOffers, false), ProductId());
    TheStore().storeSave->Set(productKey, chosen);
    Init();
}

// ---- questions

std::string OfferOfTheDay::ProductId() const { return TheStore().storeSave->Get(productKey, ""); }
TimeSpan OfferOfTheDay::GetTimeLeft() const { return StoreConfiguration::GetDay().GetLeft(); }
bool OfferOfTheDay::HasOfferOfTheDay() const { return GetTimeLeft() > TimeSpan() && !ProductId().empty(); }
bool OfferOfTheDay::IsOfferOfTheDay(const IAPItemData& item) const { return GetTimeLeft() > TimeSpan() && item.ProductId == ProductId(); }

const TimedOffer* OfferOfTheDay::FindOffer() const {
    std::string id = ProductId();
    for (auto& offer : ExpiringDiscounts) if (offer && offer->IAPItem->ProductId == id) return offer.Get();
    for (auto& offer : OneTimeOffers) if (offer && offer->IAPItem->ProductId == id) return offer.Get();
    return nullptr;
}

bool OfferOfTheDay::GetWasPurchased() const {
    auto* offer = HasOfferOfTheDay() ? FindOffer() : nullptr;
    return offer && offer->Purchased();
}

Ref<IAPItemData> OfferOfTheDay::GetIAPData() const {
    auto* offer = FindOffer();
    return offer ? offer->IAPItem.Get() : nullptr;
}

Ref<BundleStoreData> OfferOfTheDay::GetBundle() const {
    auto* offer = FindOffer();
    return offer ? offer->BundleStore : nullptr;
}
