/*
 * Works out how much a store item gives and grants it. UsualAmount() turns Quantity into the
 * amount without a subscription, and Amount() applies the subscriber's factor to that. Granting
 * goes through a table from item type to function, which ProductWay objects fill during static
 * initialization and ReceiveItem() reads. The OrderNote objects turn what the player chose into
 * numbers and back, so that an order paid later still grants that choice.
 */
#include "game/store/products/IAPItem.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Reward.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/HeroData.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/choice/WieldedWeapon.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/products/OrderNote.h"

// ---- amounts

bool IAPItem::CantBeVip() const {
    using enum StoreTypeItem;
    static constexpr StoreTypeItem fixed[] = {Boost, NoAds, Hero, BoostSpeed2X, CampUpgrade, PerseveranceStep, PremiumPass, Event};
    // For these kinds, and for an item with Quantity 0, Amount() skips the subscription and equals
    // UsualAmount().
    return Quantity == 0 || std::ranges::find(fixed, ItemType) != std::end(fixed);
}

bool IAPItem::BringsCards() const {
    using enum StoreTypeItem;
    return ItemType == Cards || ItemType == RandomCardPerk || ItemType == WieldLegendary;
}

bool IAPItem::IsSameKind(const IAPItem& other) const {
    // Quantity is left out on purpose: 500 and 1000 of one currency are the same kind. std::tie
    // holds references into the items, not copies, so the result must not outlive them.
    auto kind = [](const IAPItem& item) { return std::tie(item.ItemType, item.Currency, item.Rarity, item.AllyData, item.Hero, item.iapEvent); };
    return kind(*this) == kind(other);
}

static Reward AsReward(const IAPItem& item) { return {.Currency = item.Currency, .Amount = double(item.Quantity)}; }

::Currency IAPItem::PaidIn() const { return AsReward(*this).PaidIn(); }

int IAPItem::UsualAmount() const {
    if (ItemType == StoreTypeItem::Currency) return Saturate<int>(Worth::Today(AsReward(*this)));
    return BringsCards() ? Worth::Cards(Quantity) : Quantity;
}

int IAPItem::Amount() const {
    auto improved = CantBeVip() ? nullptr : Subscribed(VIPRewardType::IAPImprove);
    // With a usual amount of 500 and a factor of 1.5, a subscriber gets 750. Without a
    // subscription, or for a fixed kind, the pointer is null and the amount stays 500.
    return improved ? Saturate<int>(float(UsualAmount()) * improved->IAPImprove()) : UsualAmount();
}

// ---- the ally who joins

Ref<AllyData> IAPItem::GetAlly() const { return allySave && alliesManager ? alliesManager->GetAllyData(*allySave) : AllyData; }
std::string IAPItem::AllyToCloneName() const { return GetAlly() ? GetAlly()->Name : ""; }
std::string IAPItem::AllyToCloneTier() const { return allySave ? std::to_string(allySave->Tier) : "1"; }

// ---- what each kind grants

static auto& AllWays() {
    // As a local static, the map is created on first use, so a ProductWay in another source file
    // can register before the statics of this one are initialized.
    static std::map<StoreTypeItem, ProductWay::Give> all;  // complete when main begins
    return all;
}
// A second registration of a type replaces the first, and the order between source files isn't
// defined, so each type should be registered in one place.
ProductWay::ProductWay(StoreTypeItem type, Give give) { AllWays()[type] = give; }

/// Initializes the perks first: a purchase may arrive before any battle has done so.
static PerksManagerSO& GetPerks() {
    ThePerks().Initialize();
    return ThePerks();
}

static void GiveCards(const IAPItem& item, const Ref<IAPItemData>& product) {
    // A chosen weapon fills the whole draw: an amount of 3 gives three cards of it. Without one,
    // the cards are drawn at random from the rarity.
    auto drawn = item.legendayWeapon ? std::vector(std::size_t(item.Amount()), item.legendayWeapon->GetValue())
                                     : EquipmentsManager::GetRandomRarityCards(item.Rarity, item.Amount());
    EquipmentsManager::AddCards(drawn);
    // Appended rather than assigned, because a product can hold several items that bring cards.
    product->drawnCards.insert(product->drawnCards.end(), drawn.begin(), drawn.end());
}

static void CloneAlly(const IAPItem& item, const Ref<IAPItemData>&) {
    // Without a chosen ally there is nothing to copy, so the item's own AllyData joins instead.
    if (item.allySave) item.alliesManager->CloneAlly(*item.allySave, true);
    else item.alliesManager->Recruit(item.AllyData, true);
}

/// The player may have chosen another ally by the time that the order is paid, so the order keeps its own.
static const OrderNote whom(StoreTypeItem::CloneAlly,
    [](const IAPItem& item) { return item.allySave ? std::vector{item.allySave->IndexAlly, item.allySave->Tier} : std::vector<int>(); },
    [](IAPItem& item, const std::vector<int>& note) {
        // An empty note, written when no ally was chosen, leaves the item as it is, and so does an
        // ally that the manager doesn't know.
        if (note.size() != 2 || !item.alliesManager->Knows(note[0])) return;
        // The item gets an AllySave of its own, so the player's current choice isn't changed. Only
        // index and tier are in the note; other fields keep their defaults.
        auto ally = std::make_shared<AllySave>();
        ally->IndexAlly = note[0];
        ally->Tier = note[1];
        item.SetAllySave(ally);
    });

// The note stores the weapon as the number of its WeaponSet value, so renumbering that enum would
// change what an open order grants. Restoring writes into the shared WieldedWeapon, which others
// who hold it will see too.
static const OrderNote whichWeapon(StoreTypeItem::WieldLegendary,
    [](const IAPItem& item) { return item.legendayWeapon ? std::vector{int(item.legendayWeapon->GetValue())} : std::vector<int>(); },
    [](IAPItem& item, const std::vector<int>& note) { if (item.legendayWeapon && note.size() == 1) item.legendayWeapon->SetValue(WeaponSet(note[0])); });

/// The manager whose event this item raises.
static LevelMultiplierManager* FindWins(const IAPItem& item) {
    for (auto* wins : Statics<Content>().All<LevelMultiplierManager>())
        if (item.iapEvent && wins->onPurchaseLevelMultiplier == item.iapEvent) return wins;
    return nullptr;
}

// The award has to be recalled before the item is granted, because granting only raises the event
// and passes no award along. If no manager belongs to the event, the note is empty and nothing is
// recalled.
static const OrderNote whichAward(StoreTypeItem::Event,
    [](const IAPItem& item) { auto* wins = FindWins(item); return wins ? wins->NameAward() : std::vector<int>(); },
    [](IAPItem& item, const std::vector<int>& note) { if (auto* wins = FindWins(item)) wins->RecallAward(note); });

// The array exists for its constructors, which fill AllWays(); nothing reads it afterwards. Boost
// passes Quantity instead of Amount(), in line with CantBeVip(), which counts it among the fixed
// kinds.
static const ProductWay ways[] = {
    {StoreTypeItem::Ally, [](auto& item, auto&) { item.alliesManager->Recruit(item.AllyData, true); }},
    {StoreTypeItem::CloneAlly, CloneAlly},
    {StoreTypeItem::Currency, [](auto& item, auto&) { GameBoxHelper::GetCurrency(item.PaidIn())->Earn(item.Amount()); }},
    {StoreTypeItem::Boost, [](auto& item, auto&) { GameBoxHelper::ActiveRandomBoosts(item.Quantity, "iap"); }},
    {StoreTypeItem::NoAds, [](auto& item, auto&) { RaiseIfSet(item.NoAdsRequest); }},
    {StoreTypeItem::Cards, GiveCards},
    {StoreTypeItem::Hero, [](auto& item, auto&) { item.Hero->Give(); }},
    {StoreTypeItem::MoneyKillZombie, [](auto& item, auto&) { item.HelperMoneyKill->EarnMoney(float(item.Amount())); }},
    {StoreTypeItem::Supplies, [](auto& item, auto&) { SupplyManager::ReceiveSupplyRewards(item.Amount()); }},
    {StoreTypeItem::BoostSpeed2X, [](auto& item, auto&) { item.Speed2XIAP->ReceiveItem(); }},
    {StoreTypeItem::WieldLegendary, GiveCards},
    {StoreTypeItem::CampUpgrade, [](auto& item, auto&) { item.campLevel->ForceLevelUpgrade(); }},
    {StoreTypeItem::Event, [](auto& item, auto&) { RaiseIfSet(item.iapEvent); }},
    {StoreTypeItem::PerksCrate, [](auto& item, auto&) { GetPerks().AddBank(item.Amount()); }},
    {StoreTypeItem::RandomCardPerk, [](auto& item, auto&) { GetPerks().EarnRandomRarityPerks(item.Rarity, item.Amount()); }}};

bool IAPItem::CanBeReceived() const { return AllWays().contains(ItemType); }

void IAPItem::ReceiveItem(const Ref<IAPItemData>& product) const {
    // The check must come first: operator[] would insert a null function for an unknown type,
    // which would then be called, and CanBeReceived() would return true from then on.
    if (CanBeReceived()) AllWays()[ItemType](*this, product);
    else Log::Error("[IAPItem] nothing grants a {} yet", EnumName(ItemType));
}
