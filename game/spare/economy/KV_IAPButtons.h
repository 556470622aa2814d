// Make the KV_SkeletalButton on the same object show the price of a product and buy it. KV_SkeletalIAPButton does both by itself.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class IAPItemData;
class Label;

class KV_IAPButton : public Component {
public:
    Ref<IAPItemData> iapItem;
    std::string productID;  // instead of iapItem
    CallList<> onPurchaseComplete;

    void SetProductID(const std::string&);

    FIELDS(KV_IAPButton, Component, iapItem, productID, onPurchaseComplete)
    OPERATIONS(KV_IAPButton, SetProductID)

protected:
    void OnFirstFrame() override;

private:
    void ShowPrice();
    void OnClick();
};

/// Sells the product at its discount while discountOn is set.
class KV_IAPDiscountButton : public Component {
public:
    Ref<IAPItemData> iapItem;
    Ref<Label> priceWithDiscount;
    bool discountOn = false;
    CallList<> onPurchaseComplete;

    void SetProductID(const Ref<IAPItemData>&);
    bool DiscountOn() const { return discountOn; }
    void SetDiscountOn(bool to) { discountOn = to; }

    FIELDS(KV_IAPDiscountButton, Component, iapItem, priceWithDiscount, discountOn, onPurchaseComplete)
    OPERATIONS(KV_IAPDiscountButton, SetProductID, SetDiscountOn)

protected:
    void OnFirstFrame() override;

private:
    void ShowPrices();
    void OnClick();
};
