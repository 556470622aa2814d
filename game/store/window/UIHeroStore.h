// A card that sells a hero: for the hero's own price, for real money, or as a gift for coming back.
#pragma once
#include "engine/object/Component.h"
#include "game/store/catalogue/StorePacks.h"
#include "game/store/window/IHasPackName.h"

class Button;
class Element;
class KV_SkeletalButton;
class KV_SkeletalIAPButton;
class Label;
class Picture;

class UIHeroStore : public Component, public IHasPackName {
public:
    Needed<Label> nameText, descriptionText, tierText;
    Needed<Picture> iconImage, knackImage;
    Needed<Element> panelImage;
    Needed<KV_SkeletalButton> buyButton;
    Needed<KV_SkeletalIAPButton> iapButton;
    Ref<KV_SkeletalButton> openDailyRewardButton;
    Needed<SceneObject> purchased;

    void Setup(const HeroStoreItem&);
    std::string PackName() const override;

    FIELDS(UIHeroStore, Component, nameText, descriptionText, tierText, iconImage, knackImage, panelImage, buyButton, iapButton, openDailyRewardButton,
           purchased)

protected:
    void OnEnable() override;

private:
    void UpdatePurchased();

    HeroStoreItem data;
};
