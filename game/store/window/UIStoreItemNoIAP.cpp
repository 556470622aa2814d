/*
 * Fills one card from its store item and keeps it in step with that item. Setup has to run first:
 * it stores the item, hooks the events and draws the card. From then on CheckAvailability is the
 * full update, which works out `available` and the amount anew, while Refresh reuses the stored
 * flag and redraws only the locked or unlocked look. Refresh hands over to ShowPrice when the item
 * is available, and OnFrame calls ShowPrice directly to keep a supply's countdown moving.
 */
#include "game/store/window/UIStoreItemNoIAP.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Purchase.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/catalogue/LockByTutorial.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/alerts/RemoveAlertOnVisibleInScrollRect.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/buttons/WholeRow.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIStoreItemNoIAP);

void UIStoreItemNoIAP::Setup(const Ref<ItemStoreNoIAP>& item, std::function<void()> onClick) {
    data = item;
    skeletalButton->SetupOnClick(std::move(onClick));
    videoButton->request = item->RewardRequest;
    videoButton->placement = "store";
    videoButton->detail = Utility::ToSnakeCase(EnumName(item->TypeItem));
    if (lockedButton) lockedButton->onClick.Register(this, &UIStoreItemNoIAP::ShowRanks);
    // This event can change whether the item is available, so it runs the full check; a changed
    // balance on the next line only needs a redraw with the stored flag.
    if (item->LockByTutorial) item->LockByTutorial->Register(this, &UIStoreItemNoIAP::CheckAvailability);
    GameBoxHelper::GetCurrency(item->Currency)->AmountChangedEvent.Register(this, &UIStoreItemNoIAP::Refresh);
    if (uIAlert) {
        uIAlert->GetObject().SetActive(!item->Alert.empty());
        uIAlert->Setup(item->Alert);
    }
    if (removeAlert) removeAlert->AddAlert(item->Alert);
    ShowThing();
    CheckAvailability();
}

void UIStoreItemNoIAP::ShowRanks() {
    if (data->IsCard()) RaiseIfSet(data->TypeItem == StoreTypeItem::Cards ? openStoreSupplyChances : openStoreCrateChances);
}

// Runs from Setup alone, so a title or picture that changes later needs another call.
void UIStoreItemNoIAP::ShowThing() {
    if (data->TypeItem == StoreTypeItem::Cards) title->SetText(WeaponManager::GetWeaponName(data->Weapon()));
    else if (data->TypeItem == StoreTypeItem::RandomCardPerk) title->SetLocalized(data->Perk()->perkName);
    else title->SetLocalized(data->Title);
    // ItemCurrency is what the player receives; the Currency that Setup listens to is what he pays
    // with.
    if (data->IsCard()) icon->SetSprite(data->Icon());
    else icon->SetSprite(data->TypeItem == StoreTypeItem::TimedSupply ? data->IconSupply : GameBoxHelper::GetCurrency(data->ItemCurrency)->Icon());
}

void UIStoreItemNoIAP::ShowAmount() {
    // AmountText is a pattern from the item's data, hence fmt::runtime: it is parsed only when
    // formatted, and a malformed one throws then.
    if (data->TypeItem == StoreTypeItem::TimedSupply)
        amountText->SetText("store.Cards"_text.Get(Worth::Cards(data->TimedSupply->CardsDropped)));  // the number of cards, not of supplies
    else amountText->SetText(fmt::format(fmt::runtime(data->AmountText), KV_KiloFormat::FormatNumberNoCase(data->Today())));
}

Vector3 UIStoreItemNoIAP::PositionIcon() const { return icon->GetObject().GetPosition(); }

// The component can be enabled before Setup has given it an item. The check may also switch the
// object straight off again.
void UIStoreItemNoIAP::OnEnable() { if (data) CheckAvailability(); }

/// Updates the time left until a supply is ready.
void UIStoreItemNoIAP::OnFrame() {
    if (data && data->TypeItem == StoreTypeItem::TimedSupply && refresh.IsDue()) ShowPrice();
}

/// Updates the whole card, also its amount, which grows with the player's level. What isn't for sale today, or of no use, is hidden.
void UIStoreItemNoIAP::CheckAvailability() {
    available = data->IsAvailable();
    bool isEpic = data->IsCard() && data->ItemRarity == Rarity::Epic, isLegendary = data->IsCard() && data->ItemRarity == Rarity::Legendary;
    // An unavailable legendary card is hidden altogether, while an epic one can stay in view with
    // its locked look if IsEpicShowing() allows it.
    GetObject().SetActive(data->IsOfUse() && (!isEpic || data->IsEpicShowing()) && (!isLegendary || available));
    ShowAmount();
    Refresh();
}

void UIStoreItemNoIAP::Refresh() {
    background->SetSurface(available ? data->Background : lockedSurface);
    unlockedContent->SetActive(available);
    lockedContent->SetActive(!available);
    if (available) return ShowPrice();
    lockedText->SetText((data->IsCard() ? GameBoxHelper::GetName(data->ItemRarity) : data->Title.Get()) + "<br>" + data->GetLockedText());
    // ShowPrice, which otherwise controls the glow, was skipped for a locked item.
    if (ready) ready->SetActive(false);
}

void UIStoreItemNoIAP::ShowPrice() {
    // A supply is waited for, not bought, so it counts as open without asking CanPurchase() and
    // never shows `max`.
    bool isSupply = data->TypeItem == StoreTypeItem::TimedSupply, isOpen = isSupply || data->CanPurchase();
    // Free wins over video: with RV set and IsFree() true, isVideo is false and the normal button
    // shows the free text. A supply that can't be collected yet is neither, so it gets the grey
    // button with the time left.
    bool isFree = isSupply ? data->TimedSupply->CanCollect() : data->Free || data->IsFree(), isVideo = data->RV && !isFree && !isSupply;
    max->SetActive(!isOpen);
    videoButton->GetObject().SetActive(isOpen && isVideo);
    skeletalButton->SetActive(isOpen && !isVideo);
    if (ready) ready->SetActive(isOpen && isFree);
    if (wholeTile) wholeTile->SetEnabled(isOpen && isFree);
    if (isFree) {
        skeletalButton->SetButtonColor(KV_SkeletalButton::ButtonColor::Blue);
        skeletalButton->UpdateTitleText(freeText.Get());
    } else if (isSupply) {
        skeletalButton->SetButtonColor(KV_SkeletalButton::ButtonColor::Grey);
        skeletalButton->UpdateTitleText(Utility::ShortTime(data->TimedSupply->TimeLeft().TotalSeconds()));
    } else if (!isVideo) {
        skeletalButton->ShowPrice({.Currency = data->Currency, .Value = data->Price.GetValue()});
    }
}
