/*
 * Connects the rest of the game to one weapon supply asset. Static calls go through the instance
 * to weaponSupply, so the manager must exist by then. OnCreate() loads the asset, OnFirstFrame()
 * registers the listeners for showing, opening in a row and alerts, and OnFrame() has free
 * supplies refilled. The handlers at the end are static objects, each of which ties a RewardType
 * to the way it is given.
 */
#include "game/hero/supplies/SupplyManager.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/EconomyBoard.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyDropData.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(SupplyManager);

int SupplyManager::SupplyRewardsAmount() { return Instance()->weaponSupply->GetStock(); }
int SupplyManager::MaxRV() { return Instance()->weaponSupply->GetFreeMost(); }
// With 3 free supplies in each period and 1 left, 2 were used.
int SupplyManager::Useds() { return MaxRV() - Instance()->weaponSupply->GetFreeLeft(); }
int SupplyManager::Rank() { return Instance()->weaponSupply->Rank(); }
int SupplyManager::GetCost() { return Instance()->weaponSupply->PremiumCurrencyCost; }
bool SupplyManager::CanBuySupply() { return Instance()->weaponSupply->GetPrice().CanBuy(); }
bool SupplyManager::CanUseRewardSupply() { return Instance()->weaponSupply->GetFreeLeft() > 0; }
int SupplyManager::GetRankUnlockRarity(Rarity rarity) { return Instance()->weaponSupply->GetRankUnlockRarity(rarity); }
void SupplyManager::ReceiveSupplyRewards(int amount) { Instance()->weaponSupply->Add(amount); }
void SupplyManager::UseSupplyRewards() { Instance()->weaponSupply->OpenOwn(); }
bool SupplyManager::BuySupply() { return Instance()->weaponSupply->Buy(); }
bool SupplyManager::RewardedSupply() { return Instance()->weaponSupply->OpenFree(); }
void SupplyManager::ForceBuySupply() { Instance()->weaponSupply->ForceOpen(); }

void SupplyManager::OnCreate() { weaponSupply->Initialize(); }

void SupplyManager::OnFrame() {
    if (refill.IsDue()) weaponSupply->Refill();
}

void SupplyManager::OnFirstFrame() {
    if (openManySupplies) openManySupplies->Register(this, [this](int amount) { StartRoutine(OpenMany(amount)); });
    // Opened supplies and random cards from rewards both arrive by this event, so they are shown
    // the same way.
    TheEconomy().showSupply->Register(this, [this](const SupplyDropData& found) { weaponSupply->ShowWeapons(found.Weapons); });
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) {
        mark("Hero/Weapon/Supply/Owned", weaponSupply->GetStock());
        mark("Hero/Weapon/Supply", weaponSupply->CanOpen());
    });
}

Routine SupplyManager::OpenMany(int amount) {
    auto isFree = [this] { return !IsOn(supplyPopupIsOpen); };
    co_await Until(isFree);
    for (int i = 0; i < amount; ++i) {
        weaponSupply->ForceOpen();
        // Gives the popup time to open. Without this pause the wait below could end before
        // supplyPopupIsOpen is set, and the next supply would open too early.
        co_await RealSeconds{1};
        co_await Until(isFree);
        co_await RealSeconds{0.8};
    }
}

// ---- as rewards

/// Gives one card of each, and shows them.
static void GiveWeapons(const std::vector<WeaponSet>& weapons) {
    // The cards are added first, because MakeCard() compares what the player owns with what is
    // shown.
    EquipmentsManager::AddCards(weapons);
    TheEconomy().showSupply->Raise({weapons});
}

static const RewardWay giveSupplies(RewardType::Supply, [](const Reward& reward, const RewardDrops& drops) {
    // The drop doesn't decide the count: with drops.amount at 0 nothing drops, and the stock still
    // grows by Count().
    if (drops.amount > 0) GameBoxHelper::DropSupply(drops.amount, drops.from);
    SupplyManager::ReceiveSupplyRewards(reward.Count());
});
static const RewardWay giveCards(RewardType::WeaponCard, [](const Reward& reward, const RewardDrops&) {
    EquipmentsManager::AddCards(reward.Weapon, reward.Count());
});
static const RewardWay giveAnyCards(RewardType::RandonWeapons, [](const Reward& reward, const RewardDrops&) {
    // OpenSupply() only draws, so GiveWeapons() has to add the cards.
    GiveWeapons(reward.dropConfiguration->OpenSupply(reward.Count()));
});
static const RewardWay giveRareCards(RewardType::RandomWeaponsByRarity, [](const Reward& reward, const RewardDrops&) {
    // The cast cuts off a fraction: a worth of 7.9 asks for 7 cards.
    GiveWeapons(EquipmentsManager::GetRandomRarityCards(reward.CardRarity, int(Worth::Today(reward))));
});
