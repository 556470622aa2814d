// One item in the list of a product's contents: its picture and amount.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Element;
class Label;
class Picture;
struct IAPItem;

class UIBundleItem : public Component {
public:
    Needed<Picture> itemImage;
    Needed<Label> itemDescriptionText;
    Ref<Label> itemVIPDescriptionText;  // the amount including what a subscription adds
    Needed<Element> background;
    Ref<SceneObject> vipBar;    // around itemVIPDescriptionText; hidden if a subscription adds nothing

    TextWith<1> boostText, dailyBoostText;
    LocalizedString noAds, campUpgradeText;

    void Setup(const IAPItem&, bool isDaily);  // isDaily: it is granted again each day

    FIELDS(UIBundleItem, Component, itemImage, itemDescriptionText, itemVIPDescriptionText, background, vipBar, boostText,
           dailyBoostText, noAds, campUpgradeText)

private:
    std::string GetText(const IAPItem&, bool isDaily) const;
};
