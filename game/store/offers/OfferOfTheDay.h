// The product that the store brings back for one day. StoreConfiguration asks for a new one at the start of each period, bundle
// cards show its price and how long it is there.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include <string>

class IAPItemData;

class OfferOfTheDay : public ConfigAsset {
public:
    virtual void Init() = 0;         // the store's period goes on
    virtual void CreateOffer() = 0;  // it has begun, or has none yet
    virtual std::string ProductId() const = 0;
    virtual bool HasOfferOfTheDay() const = 0;
    virtual TimeSpan GetTimeLeft() const = 0;
    virtual bool IsOfferOfTheDay(const IAPItemData&) const = 0;
    FIELDS(OfferOfTheDay, ConfigAsset)
};
