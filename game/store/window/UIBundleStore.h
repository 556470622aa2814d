// A product as a large card: its picture, everything that is inside, and the price. While it is the offer of the day, the offer's
// own window shows it in place of the store.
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
    Ref<Picture> bannerImage, knackIcon;  // the latter of a hero
    Ref<Label> tierText;                  // his, too
    Ref<Element> crazyDiscount;           // the discount's label: its bundle says where
    Needed<SceneObject> contentItems;
    Needed<Template> templateItem;        // with a UIBundleItem
    Needed<SceneObject> purchasedButton;  // in place of the price of what can be owned once
    Ref<KV_UIAlert> uIAlert;
    Ref<RemoveAlertOnVisibleInScrollRect> removeAlert;

    void Setup(const Ref<BundleStoreData>&, bool isInStoreWindow);
    bool IsOnSale() const;  // unlocked, and to be had here and now

    FIELDS(UIBundleStore, UIProductCard, titleText, descriptionText, bannerImage, knackIcon, tierText, crazyDiscount, contentItems,
           templateItem, purchasedButton, uIAlert, removeAlert)

protected:
    void CheckSaveState() override;
    bool IsDiscounted() const override;
    TimeSpan GetTimeLeft() const override;

private:
    void ShowHero(const Ref<HeroData>&);
    void PlaceDiscount();
    bool IsOfferOfTheDay() const;
    bool IsOver() const;  // it can't be had any more
    bool IsOwned() const;

    Ref<BundleStoreData> data;
    bool isInStoreWindow = false;
};
