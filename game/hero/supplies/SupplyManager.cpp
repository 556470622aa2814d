#include "game/hero/supplies/SupplyManager.h"
#include "engine/services/Analytics.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/Reward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/Spend.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(SupplyManager);

int SupplyManager::MaxRV() { return Instance()->weaponSupply->FreeSuppliesNumber; }
int SupplyManager::Rank() { return Instance()->weaponSupply->Rank(); }
int SupplyManager::GetCost() { return Instance()->weaponSupply->PremiumCurrencyCost; }
bool SupplyManager::CanBuySupply() { return Instance()->premiumCurrency->Value() >= GetCost(); }
bool SupplyManager::CanUseRewardSupply() { return Useds() < MaxRV(); }
int SupplyManager::GetRankUnlockRarity(Rarity rarity) { return Instance()->weaponSupply->GetRankUnlockRarity(rarity); }

void SupplyManager::OnCreate() {
    supplyRewardsAmount = std::max(0, suppliesSave->Get("SupplyRewardsAmount", 0));
    freeSuppliesUsed = std::max(0, suppliesSave->Get("FreeUseds", 0));
    TimeSpan wait = TimeSpan::FromMinutes(weaponSupply->FreeSuppliesReloadTime);
    nextFreeSupply = TimeHelper::GetEndOfWait(suppliesSave->Get("NextFreeSupply", ""), wait);
    RefillFreeSupplies();
}

// ---- free ones come back when their time is up

TimeSpan SupplyManager::TimeToFreeSupplies() { return Instance()->nextFreeSupply - InternetTimeHelper::TimeNow(); }

void SupplyManager::RefillFreeSupplies() {
    if (freeSuppliesUsed == 0 || nextFreeSupply > InternetTimeHelper::TimeNow()) return;
    freeSuppliesUsed = 0;
    suppliesSave->Set("FreeUseds", 0);
    OnChangeFreeSupplies.Raise();
}

void SupplyManager::OnFrame() {
    if (refill.IsDue()) RefillFreeSupplies();
}

void SupplyManager::OnFirstFrame() {
    if (openManySupplies) openManySupplies->Register(this, [this](int amount) { StartRoutine(OpenMany(amount)); });
    weaponSupply->Initialize();
    TheEconomy().showSupply->Register(this, [this](const SupplyDropData& found) { weaponSupply->ShowWeapons(found.Weapons); });
    premiumCurrency->AmountChangedEvent.Register(this, &SupplyManager::Announce);
    OnSupplyRewardsAmountChange.Register(this, &SupplyManager::Announce);
    Announce();
}

/// A mark, once, until there was none for a while.
void SupplyManager::Announce() {
    auto show = [](const char* path, bool& was, bool is) {
        if (std::exchange(was, is) != is) KV_AlertManager::SetAlert(path, is);
    };
    show("Hero/Weapon/Supply/Owned", isOwnAnnounced, supplyRewardsAmount > 0);
    show("Hero/Weapon/Supply", isAnnounced, supplyRewardsAmount > 0 || CanBuySupply());
}

void SupplyManager::SetStock(int amount) {
    supplyRewardsAmount = amount;
    suppliesSave->Set("SupplyRewardsAmount", amount);
}

void SupplyManager::ReceiveSupplyRewards(int amount) {
    Instance()->SetStock(Saturate<int>(double(SupplyRewardsAmount()) + amount));
    Instance()->OnSupplyRewardsAmountChange.Raise();
}

/// Its cards come before anybody hears of it, as they do for a video.
void SupplyManager::UseSupplyRewards() {
    auto self = Instance();
    if (self->supplyRewardsAmount <= 0) return;
    self->SetStock(self->supplyRewardsAmount - 1);
    self->OpenSupply("reward");
    self->OnSupplyRewardsAmountChange.Raise();
    self->OnUseSupplyRewards.Raise();
}

bool SupplyManager::BuySupply() {
    if (!CanBuySupply() || !Spend(Currency::Ingot, GetCost(), "exchange", "popup_supply", "button_supply")) return false;
    Instance()->OpenSupply("ingots");
    return true;
}

void SupplyManager::RewardedSupply() {
    auto self = Instance();
    if (!CanUseRewardSupply()) return;
    CouponOrVideo{.request = self->weaponSupply->RewardRequest, .placement = "popup_supply", .detail = "button_supply"}.Take([self](CouponOrVideo::Offer paid) {
        if (self) paid == CouponOrVideo::Offer::Coupons ? self->OpenSupply("coupon") : self->OpenRewardSupply();
    });
}

/// The first one of a period says when the next period begins.
void SupplyManager::OpenRewardSupply() {
    suppliesSave->Set("FreeUseds", ++freeSuppliesUsed);
    if (freeSuppliesUsed == 1) {
        nextFreeSupply = InternetTimeHelper::TimeNow() + TimeSpan::FromMinutes(weaponSupply->FreeSuppliesReloadTime);
        suppliesSave->Set("NextFreeSupply", TimeHelper::TimeFormatted(nextFreeSupply));
    }
    OpenSupply("RV");
    OnChangeFreeSupplies.Raise();
}

void SupplyManager::OpenSupply(std::string method) {
    std::vector<WeaponSet> weapons = weaponSupply->OpenSupply();
    Rarity highest = EquipmentsManager::AddCards(weapons);
    SetIfSet(openedSupply, true);
    TheEconomy().onOpenSupply->Raise();
    weaponSupply->isOpening = true;
    TheEconomy().showSupply->Raise(SupplyDropData{weapons});
    weaponSupply->isOpening = false;
    weaponSupply->OnOpenSupply();
    Statics<DesignEvents>().Design(fmt::format("weapons:supply:{}:{}", method, Utility::ToSnakeCase(EnumName(highest))), AssetsBox::Level());
    OnOpenSupplyWithInfo.Raise(weapons, method);
}

Routine SupplyManager::OpenMany(int amount) {
    auto isFree = [this] { return !IsOn(supplyPopupIsOpen); };
    co_await Until(isFree);
    for (int i = 0; i < amount; ++i) {
        OpenSupply("reward");
        co_await RealSeconds{1};
        co_await Until(isFree);
        co_await RealSeconds{0.8};
    }
}

// ---- as rewards

/// One card each.
static void GiveWeapons(const std::vector<WeaponSet>& weapons) {
    EquipmentsManager::AddCards(weapons);
    TheEconomy().showSupply->Raise({weapons});
}

static const RewardWay giveSupplies(RewardType::Supply, [](const Reward& reward, const RewardDrops& drops) {
    if (drops.amount > 0) GameBoxHelper::DropSupply(drops.amount, drops.from);
    SupplyManager::ReceiveSupplyRewards(reward.Count());
});
static const RewardWay giveCards(RewardType::WeaponCard, [](const Reward& reward, const RewardDrops&) {
    EquipmentsManager::AddCards(reward.Weapon, reward.Count());
});
static const RewardWay giveAnyCards(RewardType::RandonWeapons, [](const Reward& reward, const RewardDrops&) {
    GiveWeapons(reward.dropConfiguration->OpenSupply(reward.Count()));
});
static const RewardWay giveRareCards(RewardType::RandomWeaponsByRarity, [](const Reward& reward, const RewardDrops&) {
    GiveWeapons(EquipmentsManager::GetRandomRarityCards(reward.CardRarity, reward.Count()));
});
