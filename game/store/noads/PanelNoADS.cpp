#include "game/store/noads/PanelNoADS.h"
#include "engine/object/SceneObject.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"

REGISTER(PanelNoADS);

void PanelNoADS::OnFirstFrame() {
    confirmButton->SetupOnClick([this] { OnClickConfirm(); });
    TheStore().purchases->OnInitialize.Register(this, &PanelNoADS::UpdateVisual);  // prices are known then
    TheStore().purchases->PurchaseComplete.Register(this, [this] { UpdateVisual(); });
    UpdateVisual();
}

bool PanelNoADS::IsOwned(const Ref<IAPItemData>& item) const { return item && TheStore().purchases->IsPurchased(item->ProductId); }

/// Whoever has a subscription sees no ads either.
void PanelNoADS::UpdateVisual() {
    if (purchaseButton && iapItem) purchaseButton->SetProduct(iapItem);
    bool isVisible = std::ranges::none_of(greaterItems, [this](auto& item) { return IsOwned(item); }) && !(isFree && Subscribed(VIPRewardType::NoADS));
    bool isMine = isFree || IsOwned(iapItem);
    selected->SetActive(isMine);
    confirmButton->SetActive(isMine);
    if (purchaseButton) purchaseButton->SetActive(!isMine);
    GetObject().SetActive(isVisible);
}

std::string PanelNoADS::PackName() const { return iapItem ? iapItem->GetPackName() : ""; }
