// The popup that sells a copy of an ally who has no equal left to merge with.
#pragma once
#include "engine/text/Texts.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/store/window/PackWindow.h"

class IAPItemData;
class KV_SkeletalIAPButton;
class Label;
class UIAllyCard;

class UIPopupOfferAlly : public PackWindow {
public:
    UIPopupOfferAlly() : PackWindow("popup_offer_ally") {}
    Needed<UIAllyCard> allyCard;
    Needed<Label> titleText;
    TextWith<1> LOC_Description;  // {0} is the rarity
    Needed<KV_SkeletalIAPButton> purchaseButton;
    Usual<IAPItemData> cloneCommon, cloneUncommon, cloneRare, cloneEpic, cloneLegendary;

    FIELDS(UIPopupOfferAlly, PackWindow, allyCard, titleText, LOC_Description, purchaseButton, cloneCommon, cloneUncommon, cloneRare,
           cloneEpic, cloneLegendary)

protected:
    void OnStart() override;
    std::string GetPackNames() const override { return shownPack; }

private:
    void Show(const SavedAlly&);

    std::string shownPack;
};
