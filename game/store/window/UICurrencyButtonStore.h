// A card that sells a pack of a currency for real money. With a subscription that adds to it, the card also shows the total.
#pragma once
#include "game/store/window/UIProductCard.h"

class Picture;
struct CurrencyStoreItem;

class UICurrencyButtonStore : public UIProductCard {
public:
    bool bigPack = false;            // the card has room for the large picture
    Needed<Picture> backgroundImage;
    Needed<Label> amountCurrenciesText;
    Ref<Label> currencyText;
    Ref<SceneObject> vipContent;     // shown if a subscription adds to the pack
    Ref<Label> vipAmountText;        // the amount including that

    void Setup(const CurrencyStoreItem&);

    FIELDS(UICurrencyButtonStore, UIProductCard, bigPack, backgroundImage, amountCurrenciesText, currencyText, vipContent, vipAmountText)

protected:
    void CheckSaveState() override;
};
