// One of the things inside a bundle.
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
    Ref<Label> itemVIPDescriptionText;  // the amount with what a subscription adds
    Needed<Element> background;
    Ref<SceneObject> vipBar;    // holds that, while there is something

    TextWith<1> boostText, dailyBoostText;
    LocalizedString noAds, campUpgradeText;

    void Setup(const IAPItem&, bool isDaily);  // whether it comes anew each day

    FIELDS(UIBundleItem, Component, itemImage, itemDescriptionText, itemVIPDescriptionText, background, vipBar, boostText,
           dailyBoostText, noAds, campUpgradeText)

private:
    std::string GetText(const IAPItem&, bool isDaily) const;
};
