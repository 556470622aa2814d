// The offer of the day: a product whose offer ended unbought, brought back for one day. StoreConfiguration asks for a new one at
// the start of each period; bundle cards show its price and the time left.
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
    Usual<SharedBool> hasOfferOfTheDay;  // its onChange also announces the end

    void Init();         // continues the offer that was saved
    void CreateOffer();  // chooses a new one, for a new period or if there is none

    std::string ProductId() const;
    bool HasOfferOfTheDay() const;
    bool GetWasPurchased() const;
    TimeSpan GetTimeLeft() const;
    bool IsOfferOfTheDay(const IAPItemData&) const;
    bool IsStillFor(const IAPItemData& item) const { return IsOfferOfTheDay(item) && !GetWasPurchased(); }
    Ref<IAPItemData> GetIAPData() const;
    Ref<BundleStoreData> GetBundle() const;

    /// Chooses a product other than the previous one, or "". Both kinds are equally likely, however many products each has.
    static std::string SelectDifferentProduct(const std::vector<std::string>& expiring, const std::vector<std::string>& oneTime, const std::string& previous);

    FIELDS(OfferOfTheDay, ConfigAsset, ExpiringDiscounts, OneTimeOffers, hasOfferOfTheDay)

private:
    void WatchForEnd();
    const TimedOffer* FindOffer() const;  // the ended offer that comes back today
    Tween watching;
};
