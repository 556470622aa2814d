// Builds the store's pages from its catalogue.
#include "engine/ui/Element.h"
#include "engine/ui/ScrollView.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/catalogue/SectionData.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/store/offers/OneTimeOffer.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/window/UIBannerStore.h"
#include "game/store/window/UIBundleStore.h"
#include "game/store/window/UIButtonAlly.h"
#include "game/store/window/UIButtonSectionStore.h"
#include "game/store/window/UICurrencyButtonStore.h"
#include "game/store/window/UIHeroStore.h"
#include "game/store/window/UIStore.h"
#include "game/store/window/UIStoreBody.h"
#include "game/store/window/UIStoreItemNoIAP.h"
#include "game/ads/rewards/UICouponOrVideo.h"

// Each section becomes a hidden page and a button. The page holds the section's own part first,
// then its subsections.
void UIStore::CreateStore() {
    for (auto& section : TheStore().catalogue->Sections) {
        auto* body = uIStoreBody->Instantiate(contentBodies.Get()).Get<UIStoreBody>();
        body->GetObject().SetActive(false);
        CreatePart(section, *body);
        for (auto& part : section->SubSections) CreatePart(part, *body);
        // The index is taken before the body is stored, so size() is the place the body is about
        // to get: with two bodies present the button gets 2, and the new body lands at [2].
        // Swapping these two lines would make every button open the wrong page.
        CreateButton(section, int(bodies.size()));
        bodies.emplace_back(body);
    }
}

void UIStore::CreateButton(const Ref<SectionData>& section, int index) {
    auto* button = buttonSection->Instantiate(buttonsContent.Get()).Get<UIButtonSectionStore>();
    button->GetObject().name = section->Reference;
    button->Setup(*section, [this, index] { OnClickButton(index); });
    buttons.emplace_back(button);
    HideLocked(section, button->GetObject());
}

/// Hides a locked object until CheckLockeds() finds it open.
void UIStore::HideLocked(const Ref<StoreEntry>& entry, SceneObject& object) {
    // An entry that is open already is not recorded, so `locked` holds just those that still wait.
    if (entry->CheckUnlock()) return;
    object.SetActive(false);
    locked.push_back({entry, &object});
}

// The caller names Widget and the compiler deduces Packs. The widget template must carry a Widget
// on its root object, since Setup is called on the result directly.
template <class Widget, class Packs>
static void CreateRow(const Packs& packs, const Template& row, const Template& widget, SceneObject& content) {
    SceneObject& place = row.Instantiate(&content);
    for (auto& pack : packs) widget.Instantiate(&place).Get<Widget>()->Setup(pack);
}

void UIStore::CreatePart(const Ref<SubSectionData>& part, UIStoreBody& body) {
    SceneObject& content = banner->Instantiate(body.content.Get());
    content.Get<UIBannerStore>()->Setup(*part);
    // Registered before the bundles below, so if a bundle shares the part's name, the lookup finds
    // the part.
    body.AddReference(part->Reference, content);
    if (part->OtherObject) part->OtherObject->Instantiate(&content);
    for (auto& group : part->HeroStoreItemGroups) CreateRow<UIHeroStore>(group.Heroes, *row, *heroEntry, content);
    for (auto& bundle : part->BundleItems) CreateBundle(bundle, body, content);
    for (auto& group : part->CurrencyItems) CreateRow<UICurrencyButtonStore>(group.Items, *row, *currencyPack, content);
    // Each big pack is wrapped in a list of its own to get its own row: three big packs make three
    // rows, while three packs in one CurrencyItems group share one.
    for (auto& pack : part->BigCurrencyItems) CreateRow<UICurrencyButtonStore>(std::vector{pack}, *row, *bigCurrencyPack, content);
    for (auto& group : part->GroupItemStoreNoIAPs) CreateItems(group.Items, *itemNoIAP, content);
    for (auto& item : part->BigItemStoreNoIAPs) CreateItems({item}, *bigItemNoIAP, content);
    for (auto& group : part->AlliesStoreGroups) CreateRow<UIButtonAlly>(group.AlliesStore, *row, *allyPack, content);
    if (!dynamic_cast<SectionData*>(part.Get())) HideLocked(part, content);  // a section's own part is hidden with its button
}

void UIStore::CreateBundle(const Ref<BundleStoreData>& data, UIStoreBody& body, SceneObject& content) {
    // A type without a shape of its own falls back to the Normal one, which therefore has to be
    // present.
    auto shape = bundles.Get(data->Type, bundles.Get(BundleType::Normal));
    SceneObject& object = shape->Instantiate(&content);
    object.Get<UIBundleStore>()->Setup(data, true);
    body.AddReference(data->Reference, object);
    HideLocked(data, object);
    bundleCards.emplace_back(object.Get<UIBundleStore>());
    // Only a bundle with a timed offer needs these events. Both lead to ShowBundles, which asks
    // all cards again because the handler isn't told whose offer changed.
    if (auto offer = data->iapItem->DataOneTimeOffer) {
        offer->OnStartOffer.Register(this, &UIStore::ShowBundles);
        offer->OnEndedOffer.Register(this, &UIStore::ShowBundles);
    }
}

/// Shows the bundles on sale: timed ones come and go with their offer, and the offer of the day is sold in its own window.
void UIStore::ShowBundles() {
    for (auto& card : bundleCards) card->GetObject().SetActive(card->IsOnSale());
}

/// Creates a row of items. Some may be missing, if fewer cards were drawn today.
void UIStore::CreateItems(const std::vector<Ref<ItemStoreNoIAP>>& group, const Template& shape, SceneObject& content) {
    SceneObject& place = row->Instantiate(&content);
    for (auto& item : group) {
        // Configure has to succeed before Init; an item that fails it gets no widget and never
        // enters `items`.
        if (!item || !item->Configure()) continue;
        item->Init();
        Ref<UIStoreItemNoIAP> widget = shape.Instantiate(&place).Get<UIStoreItemNoIAP>();
        // Captured by value, because the loop's variables are gone by the time the button is
        // clicked.
        widget->Setup(item, [=, this] { BuyNoIAPItem(item, widget); });
        // A coupon or video is the payment here, so this goes straight to GrantItem, past the
        // price and the checks of BuyNoIAPItem. The answer can come after the store is gone, which
        // is why `store` is held as a Ref and tested first.
        widget->videoButton->Setup([=, store = Ref(this)](UICouponOrVideo::Offer offer) {
            if (store) store->GrantItem(*item, widget, CouponOrVideo::GetReason(offer));
        });
        items.push_back(widget);
    }
    // If all of a group's items were skipped, the row was created for nothing and is hidden, so
    // that it leaves no gap; a single widget is enough to keep it.
    if (!place.GetChildren().empty()) return;
    place.name = "Unavailable store item";
    place.SetActive(false);
}
