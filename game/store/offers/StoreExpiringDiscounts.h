// The products that are cheaper for a while. Cards ask by the product's identifier.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include <string>

class ExpiringDiscounts;

class StoreExpiringDiscounts : public ConfigAsset {
public:
    KV_ObserverEvent<Ref<ExpiringDiscounts>> OnStartOffer, OnEndedOffer;

    virtual bool IsOfferWithDiscount(const std::string& productId) const = 0;
    virtual TimeSpan GetExpiresTimes(const std::string& productId) const = 0;
    FIELDS(StoreExpiringDiscounts, ConfigAsset)
};
