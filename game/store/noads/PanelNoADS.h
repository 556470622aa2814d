// One tier in the window that sells "no ads": its contents and price. For an owned tier, a confirmation replaces the price.
#pragma once
#include "game/store/StoreBoard.h"
#include "game/store/window/IHasPackName.h"

class IAPItemData;
class KV_SkeletalButton;
class KV_SkeletalIAPButton;
class Label;

class PanelNoADS : public Component, public IHasPackName {
public:
    bool isFree = false;                            // the tier that everybody has: it sells nothing
    bool withDiscount = false, withDiscount2 = false;  // sells iapItemDiscount or iapItemDiscount2 in place of iapItem
    std::vector<Ref<IAPItemData>> greaterItems;     // products that include this one: if one is owned, the panel is hidden
    Ref<IAPItemData> iapItem, iapItemDiscount, iapItemDiscount2;
    Ref<KV_SkeletalIAPButton> purchaseButton;
    Needed<SceneObject> selected;                   // marks the tier that the player has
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
    Ref<IAPItemData> GetSold() const;  // the product at the price that currently applies
    bool IsOwned(const Ref<IAPItemData>&) const;
};
