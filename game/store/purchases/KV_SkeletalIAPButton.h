// A button that shows what a product costs, and buys it.
//   {"use": "Button", "KV_SkeletalIAPButton": {"iapItem": "@LevelMultiplier"}}        buy->SetProduct(item);
#pragma once
#include "game/ui/buttons/KV_SkeletalButton.h"

class IAPItemData;
class IAPManager;

class KV_SkeletalIAPButton : public KV_SkeletalButton {
public:
    Ref<IAPItemData> iapItem;
    std::string productID;          // in place of an item
    Ref<Label> priceWithDiscount;
    Ref<Label> amount;              // how much it brings of the first thing in it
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
    void OnFirstFrame() override;  // its texts are there by then

private:
    void ShowPrices();
    std::string GetProductToBuy() const;
};
