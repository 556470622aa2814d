// A pack of a currency, for real money. A subscription adds to some: the card then also shows what really comes.
#pragma once
#include "game/store/window/UIProductCard.h"

class Picture;
struct CurrencyStoreItem;

class UICurrencyButtonStore : public UIProductCard {
public:
    bool bigPack = false;            // it has room for the large picture
    Needed<Picture> backgroundImage;
    Needed<Label> amountCurrenciesText;
    Ref<Label> currencyText;
    Ref<SceneObject> vipContent;     // a subscription adds to it
    Ref<Label> vipAmountText;        // so that it is so much

    void Setup(const CurrencyStoreItem&);

    FIELDS(UICurrencyButtonStore, UIProductCard, bigPack, backgroundImage, amountCurrenciesText, currencyText, vipContent, vipAmountText)

protected:
    void CheckSaveState() override;
};
