// Sells one more ally like the one whom nobody is left to merge with.
#pragma once
#include "engine/text/Texts.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/ui/windows/UIGenericWindow.h"

class IAPItemData;
class KV_SkeletalIAPButton;
class Label;
class UIAllyCard;

class UIPopupOfferAlly : public UIGenericWindow {
public:
    Usual<OwnedAllyEvent> offerCloneAlly;
    Needed<UIAllyCard> allyCard;
    Needed<Label> titleText;
    LocalizedString LOC_Description;    // {0} is the rarity
    Needed<KV_SkeletalIAPButton> purchaseButton;
    Needed<IAPItemData> commonAlly, uncommonAlly, rareAlly, epicAlly, legendaryAlly;

    FIELDS(UIPopupOfferAlly, UIGenericWindow, offerCloneAlly, allyCard, titleText, LOC_Description, purchaseButton, commonAlly, uncommonAlly,
           rareAlly, epicAlly, legendaryAlly)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Show(const SavedAlly&);

    float cont = 0;         // seconds that it has been open
    std::string shownPack;
};
