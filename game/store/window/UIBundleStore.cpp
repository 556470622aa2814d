#include "game/store/window/UIBundleStore.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/offers/OneTimeOffer.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/store/window/UIBundleItem.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/alerts/RemoveAlertOnVisibleInScrollRect.h"
#include "game/ui/render/StillPicture.h"

REGISTER(UIBundleStore);

void UIBundleStore::Setup(const Ref<BundleStoreData>& bundle, bool inStore) {
    data = bundle, isInStoreWindow = inStore;
    titleText->SetLocalized(bundle->Title);
    if (!bundle->Color.empty()) titleText->SetInk(bundle->Color);
    descriptionText->GetObject().SetActive(!bundle->Description.IsEmpty());
    descriptionText->SetLocalized(bundle->Description);
    if (uIAlert && bundle->Alert.empty()) uIAlert->GetObject().SetActive(false);
    else if (uIAlert) uIAlert->Setup(bundle->Alert);
    if (removeAlert && !bundle->Alert.empty()) removeAlert->AddAlert(bundle->Alert);
    SetProduct(bundle->IAPItem(), bundle->Detail);
}

// ---- when it is there

bool UIBundleStore::IsOfferOfTheDay() const {
    return TheStore().offerOfTheDay && TheStore().offerOfTheDay->IsOfferOfTheDay(*Product()) && !TheStore().offerOfTheDay->GetWasPurchased();
}
bool UIBundleStore::IsDiscounted() const { return UIProductCard::IsDiscounted() || (IsOfferOfTheDay() && Product()->HasProductDiscount); }

TimeSpan UIBundleStore::GetTimeLeft() const {
    if (IsOfferOfTheDay()) return TheStore().offerOfTheDay->GetTimeLeft();
    TimeSpan left = UIProductCard::GetTimeLeft();
    return left > TimeSpan() || !Product()->DataOneTimeOffer ? left : Product()->DataOneTimeOffer->TimeLeft();
}

bool UIBundleStore::IsOver() const {
    if (IsOfferOfTheDay()) return isInStoreWindow;
    if (Product()->OneTimeOffer && Product()->DataOneTimeOffer && !Product()->DataOneTimeOffer->IsActive()) return true;
    return std::ranges::any_of(Product()->Items, [](const IAPItem& item) {
        return item.ItemType == StoreTypeItem::BoostSpeed2X && item.Speed2XIAP && item.Speed2XIAP->Speed2XBoost->Everlasting();
    });
}

bool UIBundleStore::IsOnSale() const { return data->CheckUnlock() && !IsOver(); }

static bool SaysCardItself(StoreTypeItem type) {
    return type == StoreTypeItem::BoostSpeed2X || type == StoreTypeItem::Event || type == StoreTypeItem::WieldLegendary;
}

/// The contents are written anew: a subscription may add to them.
void UIBundleStore::CheckSaveState() {
    UIProductCard::CheckSaveState();
    if (bannerImage && data->Stage && IsActiveAndEnabled()) StillPicture::Show(*bannerImage, data->Stage);
    if (IsOver()) GetObject().SetActive(false);
    auto& manager = *TheStore().purchases;
    bool isBought = manager.IsNonConsumable(Product()->ProductId) && (manager.IsPurchased(Product()->ProductId) || manager.IsPurchased(data->DiscountProductID()));
    purchasedButton->SetActive(isBought);
    buyButton->SetActive(!isBought);
    std::size_t shown = 0;
    for (auto& item : data->Items()) {
        if (SaysCardItself(item.ItemType)) continue;
        auto rows = contentItems->GetChildren();
        SceneObject& row = shown < rows.size() ? *rows[shown] : templateItem->Instantiate(contentItems.Get());
        row.Get<UIBundleItem>()->Setup(item, Product()->DailyProduct);
        ++shown;
    }
}
