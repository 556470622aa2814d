/*
 * Fills a bundle's card and decides whether the player may see it. Setup writes what stays the
 * same, then hands the product to the base class, whose SetProduct runs CheckSaveState at once and
 * again on store events. CheckSaveState hides a card that is over, swaps price and purchased mark,
 * and rewrites the rows of contents. IsOver and GetTimeLeft ask the offer of the day first, then
 * the product's own offers.
 */
#include "game/store/window/UIBundleStore.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/hero/HeroData.h"
#include "game/hero/screens/UIHeroSelect.h"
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
    data = bundle;
    isInStoreWindow = inStore;
    titleText->SetLocalized(bundle->Title);
    if (!bundle->Color.empty()) titleText->SetInk(bundle->Color);
    descriptionText->GetObject().SetActive(!bundle->Description.IsEmpty());
    descriptionText->SetLocalized(bundle->Description);
    if (uIAlert && bundle->Alert.empty()) uIAlert->GetObject().SetActive(false);
    else if (uIAlert) uIAlert->Setup(bundle->Alert);
    if (removeAlert && !bundle->Alert.empty()) removeAlert->AddAlert(bundle->Alert);
    Ref<HeroData> hero;
    // The first hero in the bundle is the one presented; later ones appear only among the
    // contents.
    for (auto& item : bundle->Items()) if (item.Hero && !hero) hero = item.Hero;
    ShowHero(hero);
    PlaceDiscount();
    // Must come last: it runs CheckSaveState, which already reads data and isInStoreWindow.
    SetProduct(bundle->IAPItem(), bundle->Detail);
}

// The hero's knack replaces the bundle's description, and shows the label again if Setup hid it
// for being empty.
void UIBundleStore::ShowHero(const Ref<HeroData>& hero) {
    for (auto& part : {Ref<Component>(knackIcon), Ref<Component>(tierText)}) if (part) part->GetObject().SetActive(bool(hero));
    if (!hero) return;
    descriptionText->GetObject().SetActive(true);
    descriptionText->SetLocalized(hero->KnackDescription, hero->GetKnackPercent());
    if (knackIcon) knackIcon->SetSprite(hero->KnackIcon);
    if (tierText) tierText->SetText(UIHeroSelect::GetRankText(hero->Rank));
    // IsOver depends on whether the hero is locked, so the hero's notifications repeat the check.
    hero->Register(this, &UIBundleStore::CheckSaveState);
}

void UIBundleStore::PlaceDiscount() {
    if (!crazyDiscount) return;
    if (data->LabelPosition == DiscountLabelPosition::Custom) crazyDiscount->SetAnchoredPosition(data->CustonPosition);
    else crazyDiscount->SetAt({0, data->LabelPosition == DiscountLabelPosition::Up ? 0.f : 0.7f});
}

// ---- whether it is shown

bool UIBundleStore::IsOfferOfTheDay() const { return TheStore().offerOfTheDay->IsStillFor(*Product()); }

TimeSpan UIBundleStore::GetTimeLeft() const {
    // The offer of the day goes first, then a running discount, then the one-time offer: with no
    // discount time left and two hours of one-time offer, the card counts down two hours.
    if (IsOfferOfTheDay()) return TheStore().offerOfTheDay->GetTimeLeft();
    TimeSpan left = UIProductCard::GetTimeLeft();
    return left > TimeSpan() || !Product()->DataOneTimeOffer ? left : Product()->DataOneTimeOffer->TimeLeft();
}

bool UIBundleStore::IsOver() const {
    // One unlocked hero is enough, even if others in the bundle are still locked.
    bool hasItsHero = std::ranges::any_of(data->Items(), [](const IAPItem& item) { return item.Hero && !item.Hero->Locked(); });
    if (hasItsHero && !IsOwned()) return true;  // a tick would claim that the player also got the rest of the bundle
    // Decides alone for the offer of the day; the checks below are not reached.
    if (IsOfferOfTheDay()) return isInStoreWindow;
    if (Product()->OneTimeOffer && Product()->DataOneTimeOffer && !Product()->DataOneTimeOffer->IsActive()) return true;
    return !Product()->IsOfUse();
}

bool UIBundleStore::IsOnSale() const { return data->CheckUnlock() && !IsOver(); }

// A consumable never counts as owned, so its price stays after a purchase.
bool UIBundleStore::IsOwned() const { return Product()->NonConsumable && TheStore().purchases->IsPurchased(*Product()); }

static bool SaysCardItself(StoreTypeItem type) { return type == StoreTypeItem::BoostSpeed2X || type == StoreTypeItem::Event; }

/// Also writes the contents again, since a subscription may have changed the amounts.
void UIBundleStore::CheckSaveState() {
    UIProductCard::CheckSaveState();
    // A card that is inactive during Setup gets its picture later, as OnEnable runs this method
    // again.
    if (bannerImage && data->Stage && IsActiveAndEnabled()) StillPicture::Show(*bannerImage, data->Stage);
    // Only hides: nothing here makes the card active again.
    if (IsOver()) GetObject().SetActive(false);
    purchasedButton->SetActive(IsOwned());
    buyButton->SetActive(!IsOwned());
    std::size_t shown = 0;
    for (auto& item : data->Items()) {
        if (SaysCardItself(item.ItemType)) continue;
        auto rows = contentItems->GetChildren();
        // Rows are reused before new ones are made. With one row and two items to list, the first
        // item takes that row and the second a new one; the next run reuses both.
        SceneObject& row = shown < rows.size() ? *rows[shown] : templateItem->Instantiate(contentItems.Get());
        row.Get<UIBundleItem>()->Setup(item, Product()->DailyProduct);
        ++shown;
    }
}
