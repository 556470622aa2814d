// One of the tiers in the window that sells "no ads": what it is, and its price. Who owns it sees that in place of the price.
#pragma once
#include "game/store/StoreBoard.h"
#include "game/store/window/IHasPackName.h"

class IAPItemData;
class KV_SkeletalButton;
class KV_SkeletalIAPButton;

class PanelNoADS : public Component, public IHasPackName {
public:
    bool isFree = false;                            // what everybody has: it sells nothing
    std::vector<Ref<IAPItemData>> greaterItems;     // whoever owns one needs this no longer
    Ref<IAPItemData> iapItem;
    Ref<KV_SkeletalIAPButton> purchaseButton;
    Needed<SceneObject> selected;                   // the mark of what the player has
    Needed<KV_SkeletalButton> confirmButton;

    void OnClickConfirm() { TheStore().closeNoAds->Raise(); }
    std::string PackName() const override;

    FIELDS(PanelNoADS, Component, isFree, greaterItems, iapItem, purchaseButton, selected, confirmButton)
    OPERATIONS(PanelNoADS, OnClickConfirm)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { UpdateVisual(); }

private:
    void UpdateVisual();
    bool IsOwned(const Ref<IAPItemData>&) const;
};
