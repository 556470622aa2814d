// The product that the store brings back for one day: an offer that ended and that nobody bought. StoreConfiguration asks for a new
// one at the start of each period; bundle cards show its price and how long it is there.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "engine/time/Tween.h"
#include <string>

class BundleStoreData;
class ExpiringDiscounts;
class IAPItemData;
class OneTimeOffer;
class TimedOffer;

class OfferOfTheDay : public ConfigAsset {
public:
    std::vector<Ref<::ExpiringDiscounts>> ExpiringDiscounts;
    std::vector<Ref<OneTimeOffer>> OneTimeOffers;
    Usual<SharedBool> hasOfferOfTheDay;  // also tells whoever shows it of its end

    void Init();         // the store's period goes on
    void CreateOffer();  // it has begun, or has none yet

    std::string ProductId() const;
    bool HasOfferOfTheDay() const;
    bool GetWasPurchased() const;
    TimeSpan GetTimeLeft() const;
    bool IsOfferOfTheDay(const IAPItemData&) const;
    Ref<IAPItemData> GetIAPData() const;
    Ref<BundleStoreData> GetBundle() const;

    /// Another one than the last, or "". Both kinds come equally often, however many there are of each.
    static std::string SelectDifferentProduct(const std::vector<std::string>& expiring, const std::vector<std::string>& oneTime, const std::string& previous);

    FIELDS(OfferOfTheDay, ConfigAsset, ExpiringDiscounts, OneTimeOffers, hasOfferOfTheDay)

private:
    void WatchForEnd();
    const TimedOffer* FindOffer() const;  // that it brings back
    Tween watching;
};
