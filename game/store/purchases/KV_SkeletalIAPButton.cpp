#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(KV_SkeletalIAPButton);

void KV_SkeletalIAPButton::OnFirstFrame() {
    KV_SkeletalButton::OnFirstFrame();
    if (amount) TheStore().subscribed->onChange.Register(this, &KV_SkeletalIAPButton::ShowPrices);  // a subscription may add to it
    if (iapItem || !productID.empty()) ShowPrices();
}

void KV_SkeletalIAPButton::SetProduct(const Ref<IAPItemData>& item) {
    iapItem = item;
    ShowPrices();
}

void KV_SkeletalIAPButton::SetProductID(const std::string& id) {
    productID = id;
    ShowPrices();
}

void KV_SkeletalIAPButton::SetDiscountOn(bool to) {
    if (std::exchange(discountOn, to) != to) ShowPrices();
}

/// Shows the prices, and again as soon as the store has told them.
void KV_SkeletalIAPButton::ShowPrices() {
    auto& store = TheStore().purchases->IAPController();
    store.OnInitialize.Unregister(this, &KV_SkeletalIAPButton::ShowPrices);
    std::string price = store.GetPriceText(GetProductToBuy());
    UpdateTitleText(price.empty() ? "…" : price);
    Get<Button>()->SetPrice(GetProductToBuy());
    if (amount && iapItem) amount->SetText(fmt::format("×{}", KV_KiloFormat::FormatNumberNoCase(iapItem->Items.at(0).Amount())));
    if (!store.IsInitialized()) return store.OnInitialize.Register(this, &KV_SkeletalIAPButton::ShowPrices);
    std::string discount = iapItem && iapItem->HasProductDiscount ? store.GetPriceText(iapItem->ProductDiscountId) : "";
    if (priceWithDiscount && !discount.empty()) priceWithDiscount->SetText(discount);
}

std::string KV_SkeletalIAPButton::PackName() const { return Utility::ToSnakeCase(GetName()); }

std::string KV_SkeletalIAPButton::GetProductToBuy() const {
    if (!iapItem) return productID;
    return discountOn && iapItem->HasProductDiscount ? iapItem->ProductDiscountId : iapItem->ProductId;
}

void KV_SkeletalIAPButton::OnClickButton() {
    KV_SkeletalButton::OnClickButton();
    std::string id = GetProductToBuy();
    if (!id.empty()) TheStore().purchases->Buy(id, {this, [this] { OnPurchaseComplete.Invoke(); }});
}
