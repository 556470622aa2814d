// A pack of a currency, for real money. A subscription adds to some: the card then shows what really comes.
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
    Ref<SceneObject> vipContent;     // the crown

    void Setup(const CurrencyStoreItem&);

    FIELDS(UICurrencyButtonStore, UIProductCard, bigPack, backgroundImage, amountCurrenciesText, currencyText, vipContent)

protected:
    void CheckSaveState() override;
};
