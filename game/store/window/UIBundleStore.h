// A product as a large card: its picture, everything that is inside, and the price. While it is the offer of the day, the card is
// hidden in the store, and the offer's own window shows one.
#pragma once
#include "engine/data/Template.h"
#include "game/store/window/UIProductCard.h"

class BundleStoreData;
class Element;
class HeroData;
class KV_UIAlert;
class Picture;
class RemoveAlertOnVisibleInScrollRect;

class UIBundleStore : public UIProductCard {
public:
    Needed<Label> titleText, descriptionText;
    Ref<Picture> bannerImage, knackIcon;  // knackIcon: for a hero
    Ref<Label> tierText;                  // of the hero
    Ref<Element> crazyDiscount;           // the discount's label, placed as the bundle says
    Needed<SceneObject> contentItems;
    Needed<Template> templateItem;        // with a UIBundleItem
    Needed<SceneObject> purchasedButton;  // replaces the price of a product that can be owned only once
    Ref<KV_UIAlert> uIAlert;
    Ref<RemoveAlertOnVisibleInScrollRect> removeAlert;

    void Setup(const Ref<BundleStoreData>&, bool isInStoreWindow);
    bool IsOnSale() const;  // unlocked, and available where this card stands

    FIELDS(UIBundleStore, UIProductCard, titleText, descriptionText, bannerImage, knackIcon, tierText, crazyDiscount, contentItems,
           templateItem, purchasedButton, uIAlert, removeAlert)

protected:
    void CheckSaveState() override;
    TimeSpan GetTimeLeft() const override;

private:
    void ShowHero(const Ref<HeroData>&);
    void PlaceDiscount();
    bool IsOfferOfTheDay() const;
    bool IsOver() const;  // no longer available
    bool IsOwned() const;

    Ref<BundleStoreData> data;
    bool isInStoreWindow = false;
};
