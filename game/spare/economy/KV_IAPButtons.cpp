/*
 * Shows store prices on the skeletal button of the same object and starts a purchase on a click.
 * Both classes ask FindPrices for the store: if it is ready, the price appears at once, otherwise
 * the show method is registered and runs when the store initializes. Clicks do not depend on a
 * price being shown, and each purchase carries a callback that invokes onPurchaseComplete.
 */
#include "game/spare/economy/KV_IAPButtons.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(KV_IAPButton);
REGISTER(KV_IAPDiscountButton);

/// Returns the store if it has told its prices. Otherwise returns nullptr, and calls "show" as soon as it has.
template <class Button>
static IAPController* FindPrices(Button* button, void (Button::*show)()) {
    auto& store = TheStore().purchases->IAPController();
    // Unregistering first keeps at most one registration, however often the product changes before
    // the store is ready.
    store.OnInitialize.Unregister(button, show);
    if (store.IsInitialized()) return &store;
    store.OnInitialize.Register(button, show);
    return nullptr;
}

static void ShowIfKnown(Component& button, const std::string& price) {
    // With an empty price the button keeps the title it already has.
    if (!price.empty()) button.Get<KV_SkeletalButton>()->UpdateTitleText(price);
}

void KV_IAPButton::OnFirstFrame() {
    // A set iapItem wins over productID, because SetProductID overwrites that field.
    if (iapItem) SetProductID(iapItem->ProductId);
    Get<KV_SkeletalButton>()->SetupOnClick([this] { OnClick(); });
}
void KV_IAPButton::SetProductID(const std::string& id) {
    productID = id;
    ShowPrice();
}
void KV_IAPButton::ShowPrice() {
    if (auto* store = FindPrices(this, &KV_IAPButton::ShowPrice)) ShowIfKnown(*this, store->GetPriceText(productID));
}
void KV_IAPButton::OnClick() {
    if (!productID.empty()) TheStore().purchases->Buy(productID, {this, [this] { onPurchaseComplete.Invoke(); }});
}

void KV_IAPDiscountButton::OnFirstFrame() {
    if (iapItem) ShowPrices();
    Get<KV_SkeletalButton>()->SetupOnClick([this] { OnClick(); });
}
void KV_IAPDiscountButton::SetProductID(const Ref<IAPItemData>& item) {
    iapItem = item;
    ShowPrices();
}
void KV_IAPDiscountButton::ShowPrices() {
    auto* store = FindPrices(this, &KV_IAPDiscountButton::ShowPrices);
    if (!store) return;
    ShowIfKnown(*this, store->GetPriceText(iapItem->ProductId));
    std::string cheaper = iapItem->HasProductDiscount ? store->GetPriceText(iapItem->ProductDiscountId) : "";
    if (priceWithDiscount && !cheaper.empty()) priceWithDiscount->SetText(cheaper);
}
void KV_IAPDiscountButton::OnClick() {
    if (!iapItem) return;
    // The choice is made at the click, so a change of discountOn counts at once for the purchase.
    const std::string& id = discountOn && iapItem->HasProductDiscount ? iapItem->ProductDiscountId : iapItem->ProductId;
    TheStore().purchases->Buy(id, {this, [this] { onPurchaseComplete.Invoke(); }});
}
