// Base of all cards that sell something for real money: the price on the button, a badge, and during a discount how much it saves
// and for how long. A badge that compares, such as "Best value", is only there while it is true.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/store/types.h"
#include "game/store/window/IHasPackName.h"

class IAPItemData;
class KV_SkeletalIAPButton;
class Label;
struct TimeSpan;

class UIProductCard : public Component, public IHasPackName {
public:
    Needed<KV_SkeletalIAPButton> buyButton;
    Ref<SceneObject> bannerObject;           // the badge
    Ref<Label> bannerText;
    std::vector<Ref<SceneObject>> saveObjects;
    Ref<Label> saveValueText, saveExpiresTimeText, usualText;
    TextWith<1> LOC_Usually;  // {0} is the price without the discount

    std::string PackName() const override;
    const Ref<IAPItemData>& Product() const { return product; }

    FIELDS(UIProductCard, Component, buyButton, bannerObject, bannerText, saveObjects, saveValueText, saveExpiresTimeText, usualText,
           LOC_Usually)

protected:
    void SetProduct(const Ref<IAPItemData>&, StoreItemDetail);
    virtual void CheckSaveState();
    /// How long the product is still available at this price; 0: for ever.
    virtual TimeSpan GetTimeLeft() const;
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowBadge();

    Ref<IAPItemData> product;
    StoreItemDetail badge = StoreItemDetail::None;
    Interval refresh{0.8f};
    bool hadTimeLeft = false;
};
