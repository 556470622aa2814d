// What the store sells for currencies, coupons and videos, and what it gives away.
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Purchase.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/store/window/UIStore.h"
#include "game/store/window/UIStoreItemNoIAP.h"
#include "game/ui/toasts/UIWarnings.h"

// How many drops fly from the card, whatever the amount: 20 coins and 20,000 coins both spawn
// five.
static constexpr int dropsToSee = 5;

void UIStore::BuyNoIAPItem(const Ref<ItemStoreNoIAP>& item, const Ref<UIStoreItemNoIAP>& widget) {
    // Asked again at the tap, because the answers may have changed since the card was built.
    if (!item->Configure() || !item->CanPurchase()) return;
    if (item->TypeItem == StoreTypeItem::TimedSupply && !item->TimedSupply->CanCollect())
        return UIWarnings::ShowWarn(GameBoxHelper::TimeText(item->TimedSupply->TimeLeft()));
    // Tested before the purchase below, so a free item never touches the wallet.
    if (item->Free || item->IsFree()) return GrantItem(*item, widget, "reward");
    // The lambda captures by reference, so it is valid only while this call runs.
    Purchase{.Currency = item->Currency, .Value = item->Price.GetValue()}.Buy(
        [&] { GrantItem(*item, widget, "exchange"); }, "exchange", "store", Utility::ToSnakeCase(EnumName(item->TypeItem)));
}

/// Grants an item that was paid or is free. The payment, the count of purchases and the goods are saved together.
void UIStore::GrantItem(ItemStoreNoIAP& item, const Ref<UIStoreItemNoIAP>& widget, const std::string& reason) {
    ReceiveItem(item, widget, reason);  // first, so that the event below finds the item bought
    // Only the Free flag skips the count. An item that is free through IsFree() still counts as
    // purchased.
    if (!item.Free) item.OnPurchased();
    ++purchases;
    onPurchaseBlackMarket->Raise();
    // All cards are checked, not just this one, since a purchase can change balances and what
    // other items offer.
    for (auto& other : items) other->CheckAvailability();
}

static void ReceiveCurrency(const ItemStoreNoIAP& item, Vector3 from, const std::string& reason) {
    auto wallet = GameBoxHelper::GetCurrency(item.ItemCurrency);
    wallet->Earn(item.Today());
    GameBoxHelper::SendInfoEarn(item.ItemCurrency, item.Today(), "store", "currency", reason);
    for (int i = 0; i < dropsToSee; ++i) wallet->SpawnDrop(0, from);  // worth nothing: the wallet has the whole amount already
}

// Sends one record for the whole batch: seven cards make one call with an amount of seven, not
// seven calls.
static void TrackCards(const char* type, std::string_view name, const ItemStoreNoIAP& item, const char* detail, const std::string& reason) {
    AssetsBox::i()->earnTracker->Track(type, name, EarnResourceInfoTrackSO::FormatAmount(item.Today()), "1", "store", detail, reason);
}

void UIStore::ReceiveItem(const ItemStoreNoIAP& item, const Ref<UIStoreItemNoIAP>& widget, const std::string& reason) {
    switch (item.TypeItem) {
        case StoreTypeItem::Currency: return ReceiveCurrency(item, widget->PositionIcon(), reason);
        // The supply hands out its own contents, so nothing is added or tracked here.
        case StoreTypeItem::TimedSupply: return item.TimedSupply->Collect();
        case StoreTypeItem::Cards:
            EquipmentsManager::AddCards(item.Weapon(), item.Today());
            TrackCards("weapon", EnumName(item.Weapon()), item, "cards", reason);
            // One entry per card: with Today() at 3, the list holds the same weapon three times.
            return SupplyManager::Instance()->weaponSupply->ShowWeapons(std::vector(std::size_t(item.Today()), item.Weapon()));
        case StoreTypeItem::RandomCardPerk:
            item.Perk()->AddCards(item.Today());
            TrackCards("perk", item.Perk()->name, item, "random_card_perk", reason);
            return ThePerks().ShowPerkDrop.Raise(PerksManagerSO::Perks(std::size_t(item.Today()), item.Perk()));
        // A type without a case gives nothing, yet GrantItem counts the purchase all the same, so
        // a new type needs its case here.
        default: return;
    }
}
