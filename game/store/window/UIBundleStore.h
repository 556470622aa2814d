// A product as a large card: its picture, everything that is inside, and the price. While it is the offer of the day, the offer's
// own window shows it in place of the store.
#pragma once
#include "engine/data/Template.h"
#include "game/store/window/UIProductCard.h"

class BundleStoreData;
class KV_UIAlert;
class Picture;
class RemoveAlertOnVisibleInScrollRect;
struct IAPItem;

class UIBundleStore : public UIProductCard {
public:
    Needed<Label> titleText, descriptionText;
    Ref<Picture> bannerImage;
    Needed<SceneObject> contentItems;
    Needed<Template> templateItem;        // with a UIBundleItem
    Needed<SceneObject> purchasedButton;  // in place of the price of what can be owned once
    Ref<KV_UIAlert> uIAlert;
    Ref<RemoveAlertOnVisibleInScrollRect> removeAlert;
    LocalizedString boostText, dailyBoostText, noAds, campUpgradeText;

    void Setup(const Ref<BundleStoreData>&, bool isInStoreWindow);
    std::string GetItemText(const IAPItem&) const;

    FIELDS(UIBundleStore, UIProductCard, titleText, descriptionText, bannerImage, contentItems, templateItem, purchasedButton, uIAlert, removeAlert,
           boostText, dailyBoostText, noAds, campUpgradeText)

protected:
    void CheckSaveState() override;
    bool IsDiscounted() const override;
    TimeSpan GetTimeLeft() const override;

private:
    bool IsOfferOfTheDay() const;
    bool IsOver() const;  // it can't be had any more

    Ref<BundleStoreData> data;
    bool isInStoreWindow = false;
};
