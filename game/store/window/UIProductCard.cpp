/*
 * Keeps price, badge and discount of a product card up to date. A derived card calls SetProduct at
 * the end of its Setup; that subscribes CheckSaveState to purchases, discounts and the offer of
 * the day. OnFrame runs the countdown at intervals and calls CheckSaveState once when the time
 * runs out.
 */
#include "game/store/window/UIProductCard.h"
#include "engine/object/SceneObject.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Label.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"

std::string UIProductCard::PackName() const { return product ? product->GetPackName() : ""; }

void UIProductCard::SetProduct(const Ref<IAPItemData>& item, StoreItemDetail detail) {
    product = item;
    badge = detail;
    buyButton->SetProduct(item);
    TheStore().purchases->OnInitialize.Register(this, &UIProductCard::CheckSaveState);  // prices are known by then
    TheStore().purchases->PurchaseComplete.Register(this, &UIProductCard::CheckSaveState);  // what can be owned only once isn't sold again
    TheStore().discounts->OnStartOffer.Register(this, &UIProductCard::CheckSaveState);
    TheStore().discounts->OnEndedOffer.Register(this, &UIProductCard::CheckSaveState);
    TheStore().offerOfTheDay->hasOfferOfTheDay->onChange.Register(this, &UIProductCard::CheckSaveState);
    // Virtual, so a derived card's override runs here: whatever it reads must be set before
    // SetProduct is called.
    CheckSaveState();
}

// Without a product there is nothing to check, as CheckSaveState dereferences it.
void UIProductCard::OnEnable() { if (product) CheckSaveState(); }

TimeSpan UIProductCard::GetTimeLeft() const { return TheStore().discounts->GetExpiresTimes(product->ProductId); }

void UIProductCard::ShowBadge() {
    if (!bannerObject) return;
    bool compares = badge == StoreItemDetail::BestValue || badge == StoreItemDetail::BestOffer;
    // BestValue and BestOffer also need the catalogue's consent; other details except None always
    // show.
    bannerObject->SetActive(badge != StoreItemDetail::None && (!compares || TheStore().catalogue->IsBestValue(*product)));
    if (bannerText) bannerText->SetText(GameBoxHelper::GetDetailText(badge));
}

void UIProductCard::CheckSaveState() {
    ShowBadge();
    // Empty if the product isn't reduced or no saving is returned; then all discount parts are
    // hidden.
    auto saving = product->IsReduced() ? TheStore().purchases->IAPController().GetSaving(product->ProductId, product->ProductDiscountId) : std::nullopt;
    buyButton->SetDiscountOn(saving.has_value());
    for (auto& object : saveObjects) object->SetActive(saving.has_value());
    if (usualText) usualText->GetObject().SetActive(saving.has_value());
    // Lets the next frame update the countdown instead of waiting for the rest of the interval.
    refresh.MakeDue();
    if (!saving) return;
    buyButton->UpdateTitleText(saving->cheaper.priceText);
    if (usualText) usualText->SetText(LOC_Usually.Get(saving->usual.priceText));
    if (saveValueText) saveValueText->SetText(fmt::format("-{}%", saving->percent));
}

void UIProductCard::OnFrame() {
    if (!product || !saveExpiresTimeText || !refresh.IsDue()) return;
    TimeSpan left = GetTimeLeft();
    // True only on the change from some time to none: with 1 second left, then 0, it fires once.
    // The refresh made due by CheckSaveState cannot repeat it, since hadTimeLeft is false by then.
    if (std::exchange(hadTimeLeft, left > TimeSpan()) && left <= TimeSpan()) CheckSaveState();
    // Switches the label's parent, so whatever surrounds the time disappears with it.
    saveExpiresTimeText->GetObject().GetParent()->SetActive(left > TimeSpan());
    if (left > TimeSpan()) saveExpiresTimeText->SetText(Utility::ShortTime(left.TotalSeconds()));
}
