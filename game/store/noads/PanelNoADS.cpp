#include "game/store/noads/PanelNoADS.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

REGISTER(PanelNoADS);

void PanelNoADS::OnFirstFrame() {
    confirmButton->SetupOnClick([this] { OnClickConfirm(); });
    iAPManager->OnInitialize.Register(this, &PanelNoADS::UpdateVisual);  // prices are known then
    iAPManager->PurchaseComplete.Register(this, [this] { UpdateVisual(); });
    UpdateVisual();
}

void PanelNoADS::SetAsDiscount(bool to) {
    withDiscount = to;
    UpdateVisual();
}

void PanelNoADS::SetAsDiscount2(bool to) {
    withDiscount2 = to;
    UpdateVisual();
}

Ref<IAPItemData> PanelNoADS::GetSold() const { return withDiscount ? iapItemDiscount : withDiscount2 ? iapItemDiscount2 : iapItem; }
bool PanelNoADS::IsOwned(const Ref<IAPItemData>& item) const { return item && iAPManager->IsPurchased(item->ProductId); }

/// What is saved is only said when both prices are known.
void PanelNoADS::ShowPrice() {
    if (!purchaseButton || !GetSold()) return;
    purchaseButton->SetProduct(GetSold());
    StoreProduct usual, cheaper;
    auto& prices = iAPManager->IAPController();
    bool isCheaper = GetSold() != iapItem && prices.GetProduct(iapItem->ProductId, usual) && prices.GetProduct(GetSold()->ProductId, cheaper) && usual.priceMicros > 0;
    if (labelDiscont) labelDiscont->SetActive(isCheaper);
    if (isCheaper && textDiscount) textDiscount->SetText(fmt::format("-{}%", 100 - cheaper.priceMicros * 100 / usual.priceMicros));
}

/// Whoever has a subscription sees no ads either.
void PanelNoADS::UpdateVisual() {
    if (!isFree) ShowPrice();
    bool isVisible = std::ranges::none_of(greaterItems, [this](auto& item) { return IsOwned(item); }) && !(isFree && VIPSubscriptionManager::IsActive(VIPRewardType::NoADS));
    bool isMine = isFree || IsOwned(iapItem) || IsOwned(GetSold());
    selected->SetActive(isMine);
    confirmButton->SetActive(isMine);
    if (purchaseButton) purchaseButton->SetActive(!isMine);
    GetObject().SetActive(isVisible);
}

std::string PanelNoADS::PackName() const { return isFree || !GetSold() ? "" : GetSold()->GetPackName(); }
