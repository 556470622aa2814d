#include "game/store/feedback/IAPFeedback.h"
#include "engine/object/World.h"
#include "game/economy/drops/UICouponsAnimation.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/StorePayoutConvert.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/window/UIBundleItem.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(IAPFeedback);

void IAPFeedback::OnStart() {
    TheStore().purchases->PurchaseComplete.Register(this, &IAPFeedback::OnPurchaseComplete);
    TheStore().openPopupFirstIAPReward->Register(this, &IAPFeedback::OnFirstReward);
}

/// What only an event grants is shown by that event's own screen, unless the item has a Picture.
static bool CanBeListed(const IAPItem& item) {
    return (item.ItemType != StoreTypeItem::Event && item.ItemType != StoreTypeItem::PerseveranceStep) || item.Picture;
}

bool IAPFeedback::NeedsThanks(const IAPItem& item) const {
    return CanBeListed(item) && !(item.ItemType == StoreTypeItem::Currency && currencyAnimations.Find(item.Currency));
}

/// Lists everything in a pack if at least one item needs the window. Another purchase while it is open adds to the list.
void IAPFeedback::List(const IAPItemData& product) {
    if (std::ranges::none_of(product.Items, [&](auto& item) { return NeedsThanks(item); })) return;
    for (auto& item : product.Items)
        if (CanBeListed(item)) templateItem->Instantiate(contentItems.Get()).Get<UIBundleItem>()->Setup(item, product.DailyProduct);
    itemsTitle->SetActive(true);
    OpenSoon();
}

void IAPFeedback::OnPurchaseComplete(const StoreProduct& bought) {
    auto product = TheStore().purchases->GetItem(bought.id);
    if (!product) return;
    for (WeaponSet card : std::exchange(product->drawnCards, {})) drawnCards.push_back(card);
    List(*product);
    for (auto& payout : bought.payouts)
        if (auto* animation = currencyAnimations.Find(StorePayoutConvert::GetStoreTypeCurrency(payout))) animations.push_back(*animation);
    if (animations.empty()) return;
    After(this, delayAnimation, Clock::Real, [this] { LevelBreak::Ask(Occasion::Gift, Moment::Free, {this, &IAPFeedback::PlayAnimations}); });
}

/// The coupons are in the wallet already, so the animation may wait for its turn.
void IAPFeedback::PlayAnimations() {
    TheStore().storeTab->RequestClose();
    StartRoutine(PlayOneByOne(std::exchange(animations, {})));
}

Routine IAPFeedback::PlayOneByOne(std::vector<Ref<UICouponsAnimation>> each) {
    for (auto& animation : each) {
        animation->Play();
        co_await Until([&] { return !animation->Playing(); });
    }
}

void IAPFeedback::OnFirstReward() {
    firstReward->SetActive(true);
    OpenSoon();
}

/// Opens at once over the window in which the player bought something. Otherwise it waits until nothing else is open: after a
/// purchase that arrives by itself; at a level's end, where the player first sees what the purchase brings; in a side game, whose
/// clock wouldn't stop for it; and if it only tells of a gift, which would cover what was bought, such as the turning wheel.
void IAPFeedback::OpenSoon() {
    if (thanks.IsRunning()) return;
    bool isOverWindow = IsCovered();
    thanks = After(this, delayThanks, Clock::Real, [this, isOverWindow] {
        bool canAnswer = isOverWindow && itemsTitle->IsActiveSelf() && !IsHeAt({Place::LevelEnd, Place::SideGame});
        LevelBreak::Ask(Occasion::Gift, canAnswer ? Moment::OverThis : Moment::Free, {this, &IAPFeedback::OpenIfAny});
    });
}

/// While this waited for its turn, the window may already have opened for another purchase and listed everything.
void IAPFeedback::OpenIfAny() { if (itemsTitle->IsActiveSelf() || firstReward->IsActiveSelf()) Open(); }

void IAPFeedback::OnClose() {
    UIGenericWindow::OnClose();
    TheWorld().DestroyChildren(*contentItems);
    itemsTitle->SetActive(false);
    firstReward->SetActive(false);
    if (!drawnCards.empty()) SupplyManager::Instance()->weaponSupply->ShowWeapons(std::exchange(drawnCards, {}));
}
