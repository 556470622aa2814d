// Stand on the same object as a KV_SkeletalButton, show what a product costs, and buy it. KV_SkeletalIAPButton is both in one.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class IAPItemData;
class Label;

class KV_IAPButton : public Component {
public:
    Ref<IAPItemData> iapItem;
    std::string productID;  // in place of an item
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

/// Sells the product at its discount, if that is on.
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
