// Sells one more ally like the one whom nobody is left to merge with.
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
    Usual<OwnedAllyEvent> offerCloneAlly;
    Needed<UIAllyCard> allyCard;
    Needed<Label> titleText;
    LocalizedString LOC_Description;    // {0} is the rarity
    Needed<KV_SkeletalIAPButton> purchaseButton;
    Needed<IAPItemData> commonAlly, uncommonAlly, rareAlly, epicAlly, legendaryAlly;

    FIELDS(UIPopupOfferAlly, PackWindow, offerCloneAlly, allyCard, titleText, LOC_Description, purchaseButton, commonAlly, uncommonAlly,
           rareAlly, epicAlly, legendaryAlly)

protected:
    void OnStart() override;
    std::string GetPackNames() const override { return shownPack; }

private:
    void Show(const SavedAlly&);

    std::string shownPack;
};
