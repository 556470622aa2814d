// All products that are cheaper for a while, "@Discounts". Cards ask by the product's identifier. An IAPOfferManager in the battle's
// scene keeps it going.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include <string>

class ExpiringDiscounts;
class IAPItemData;
class IAPManager;
class TimedOffer;
struct StoreProduct;

class StoreExpiringDiscounts : public ConfigAsset {
public:
    Usual<IAPManager> iAPManager{"Purchases"};
    std::vector<Ref<::ExpiringDiscounts>> ExpiringDiscounts;  // of different products
    KV_ObserverEvent<Ref<TimedOffer>> OnStartOffer, OnEndedOffer;

    void Init();
    void Poll();
    bool IsOfferWithDiscount(const std::string& productId) const;
    TimeSpan GetExpiresTimes(const std::string& productId) const;
    bool AlreadyPurchased(const IAPItemData&) const;
    void CheckProductWithDiscount(const std::string& productId);  // it was bought

    FIELDS(StoreExpiringDiscounts, ConfigAsset, iAPManager, ExpiringDiscounts)

protected:
    void OnEnable() override;

private:
    const ::ExpiringDiscounts* FindActive(const std::string& productId) const;

    float contUpdate = 0;
    bool isListening = false;
};

class IAPOfferManager : public Component {
public:
    Usual<StoreExpiringDiscounts> storeExpiringDiscounts{"Discounts"};
    FIELDS(IAPOfferManager, Component, storeExpiringDiscounts)

protected:
    void OnFirstFrame() override { storeExpiringDiscounts->Init(); }
    void OnFrame() override { storeExpiringDiscounts->Poll(); }
};
