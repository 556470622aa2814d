// One of the tiers in the window that sells "no ads": what it is, and its price. Who owns it sees that in place of the price.
#pragma once
#include "game/store/StoreBoard.h"
#include "game/store/window/IHasPackName.h"

class IAPItemData;
class KV_SkeletalButton;
class KV_SkeletalIAPButton;
class Label;

class PanelNoADS : public Component, public IHasPackName {
public:
    bool isFree = false;                            // what everybody has: it sells nothing
    bool withDiscount = false, withDiscount2 = false;
    std::vector<Ref<IAPItemData>> greaterItems;     // whoever owns one needs this no longer
    Ref<IAPItemData> iapItem, iapItemDiscount, iapItemDiscount2;
    Ref<KV_SkeletalIAPButton> purchaseButton;
    Needed<SceneObject> selected;                   // the mark of what the player has
    Needed<KV_SkeletalButton> confirmButton;
    Ref<SceneObject> labelDiscont;
    Ref<Label> textDiscount;

    void SetAsDiscount(bool);
    void SetAsDiscount2(bool);
    void OnClickConfirm() { TheStore().closeNoAds->Raise(); }
    std::string PackName() const override;

    FIELDS(PanelNoADS, Component, isFree, withDiscount, withDiscount2, greaterItems, iapItem, iapItemDiscount, iapItemDiscount2,
           purchaseButton, selected, confirmButton, labelDiscont, textDiscount)
    OPERATIONS(PanelNoADS, SetAsDiscount, SetAsDiscount2, OnClickConfirm)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { UpdateVisual(); }

private:
    void UpdateVisual();
    void ShowPrice();
    Ref<IAPItemData> GetSold() const;  // at the price that it has here
    bool IsOwned(const Ref<IAPItemData>&) const;
};
