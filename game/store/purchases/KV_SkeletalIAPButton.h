// A button that shows the price of a product, and buys it.
//   {"use": "Button", "KV_SkeletalIAPButton": {"iapItem": "@LevelMultiplier"}}        buy->SetProduct(item);
#pragma once
#include "game/ui/buttons/KV_SkeletalButton.h"

class IAPItemData;
class IAPManager;

class KV_SkeletalIAPButton : public KV_SkeletalButton {
public:
    Ref<IAPItemData> iapItem;
    std::string productID;          // instead of iapItem
    Ref<Label> priceWithDiscount;
    Ref<Label> amount;              // of the product's first item
    bool discountOn = false;        // it sells the product at its discount
    CallList<> OnPurchaseComplete;

    void SetProduct(const Ref<IAPItemData>&);
    void SetProductID(const std::string&);
    bool DiscountOn() const { return discountOn; }
    void SetDiscountOn(bool);
    std::string PackName() const;
    void OnClickButton() override;

    FIELDS(KV_SkeletalIAPButton, KV_SkeletalButton, iapItem, productID, priceWithDiscount, amount, discountOn, OnPurchaseComplete)
    OPERATIONS(KV_SkeletalIAPButton, SetProduct, SetProductID, SetDiscountOn)

protected:
    void OnFirstFrame() override;  // by then its texts exist

private:
    void ShowPrices();
    std::string GetProductToBuy() const;
};
