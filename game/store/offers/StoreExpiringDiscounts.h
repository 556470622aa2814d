// All products that are cheaper for a while, TheStore().discounts. Cards ask by the product's identifier. An IAPOfferManager in
// the battle's scene starts and ends them.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "engine/time/Interval.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/store/StoreBoard.h"
#include <string>

class ExpiringDiscounts;
class IAPItemData;
class TimedOffer;

class StoreExpiringDiscounts : public ConfigAsset {
public:
    std::vector<Ref<::ExpiringDiscounts>> ExpiringDiscounts;  // each of a different product
    KV_ObserverEvent<Ref<TimedOffer>> OnStartOffer, OnEndedOffer;

    void Init();
    void Poll();
    bool IsOfferWithDiscount(const std::string& productId) const;
    TimeSpan GetExpiresTimes(const std::string& productId) const;
    bool AlreadyPurchased(const IAPItemData&) const;
    void CheckProductWithDiscount(const std::string& productId);  // called after a purchase

    FIELDS(StoreExpiringDiscounts, ConfigAsset, ExpiringDiscounts)

protected:
    void OnEnable() override;

private:
    const ::ExpiringDiscounts* FindActive(const std::string& productId) const;

    Interval contUpdate{0.5f};
    bool isListening = false;
};

class IAPOfferManager : public Component {
public:
    FIELDS(IAPOfferManager, Component)

protected:
    void OnFirstFrame() override { TheStore().discounts->Init(); }
    void OnFrame() override { TheStore().discounts->Poll(); }
};
