#include "game/store/noads/PanelNoADS.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"

REGISTER(PanelNoADS);

void PanelNoADS::OnFirstFrame() {
    confirmButton->SetupOnClick([this] { OnClickConfirm(); });
    TheStore().purchases->OnInitialize.Register(this, &PanelNoADS::UpdateVisual);  // prices are known by then
    TheStore().purchases->PurchaseComplete.Register(this, [this] { UpdateVisual(); });
    TheStore().discounts->OnEndedOffer.Register(this, &PanelNoADS::UpdateVisual);
    TheStore().subscribed->onChange.Register(this, &PanelNoADS::UpdateVisual);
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

/// The product at its own window's discount, or at the one that the whole store currently gives.
Ref<IAPItemData> PanelNoADS::GetSold() const {
    bool isOnOffer = iapItemDiscount && TheStore().discounts->IsOfferWithDiscount(iapItem->ProductId);
    return withDiscount || isOnOffer ? iapItemDiscount : withDiscount2 ? iapItemDiscount2 : iapItem;
}

bool PanelNoADS::IsOwned(const Ref<IAPItemData>& item) const { return item && TheStore().purchases->IsPurchased(*item); }

void PanelNoADS::ShowPrice() {
    if (!purchaseButton || !GetSold()) return;
    purchaseButton->SetProduct(GetSold());
    auto saving = GetSold() != iapItem ? TheStore().purchases->IAPController().GetSaving(iapItem->ProductId, GetSold()->ProductId) : std::nullopt;
    if (labelDiscont) labelDiscont->SetActive(saving.has_value());
    if (saving && textDiscount) textDiscount->SetText(fmt::format("-{}%", saving->percent));
}

/// Updates the panel's state. A subscription removes ads anyway: then only the greatest tier, which outlasts it, is still offered.
void PanelNoADS::UpdateVisual() {
    if (!isFree) ShowPrice();
    bool isMine = isFree || IsOwned(iapItem) || IsOwned(GetSold());
    bool hasMore = std::ranges::any_of(greaterItems, [this](auto& item) { return IsOwned(item); });
    bool isOutdone = !greaterItems.empty() && (isFree || !isMine) && IsVipRewardActive(VIPRewardType::NoADS);
    selected->SetActive(isMine);
    confirmButton->SetActive(isMine);
    if (purchaseButton) purchaseButton->SetActive(!isMine);
    GetObject().SetActive(!hasMore && !isOutdone);
}

std::string PanelNoADS::PackName() const { return isFree || !GetSold() ? "" : GetSold()->GetPackName(); }
