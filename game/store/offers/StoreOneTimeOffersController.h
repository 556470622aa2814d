// Starts and ends the one-time offers, in the battle's scene.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class OneTimeOffer;

class StoreOneTimeOffersController : public Component {
public:
    std::vector<Ref<OneTimeOffer>> oneTimeOffers;
    void CheckProductWithDiscount(const std::string& productId);  // called after a purchase
    FIELDS(StoreOneTimeOffersController, Component, oneTimeOffers)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Interval cont{0.5f};
};
