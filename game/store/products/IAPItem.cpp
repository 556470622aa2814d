#include "game/store/products/IAPItem.h"
#include "engine/system/Log.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/hero/HeroData.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/choice/WieldedWeapon.h"
#include "game/store/products/IAPItemData.h"

// ---- how much

bool IAPItem::CantBeVip() const {
    using enum StoreTypeItem;
    static constexpr StoreTypeItem fixed[] = {Boost, NoAds, Hero, BoostSpeed2X, CampUpgrade, PerseveranceStep, PremiumPass, Event};
    return Quantity == 0 || std::ranges::find(fixed, ItemType) != std::end(fixed);
}

int IAPItem::Amount() const {
    auto improved = CantBeVip() ? nullptr : Subscribed(VIPRewardType::IAPImprove);
    return improved ? Saturate<int>(float(Quantity) * improved->IAPImprove()) : Quantity;
}

// ---- whom to copy

Ref<AllyData> IAPItem::GetAlly() const { return allySave && alliesManager ? alliesManager->GetAllyData(*allySave) : AllyData; }
std::string IAPItem::AllyToCloneName() const { return allySave && alliesManager ? alliesManager->GetAllyData(*allySave)->Name : ""; }
std::string IAPItem::AllyToCloneTier() const { return allySave ? std::to_string(allySave->Tier) : "1"; }

// ---- what each kind grants

static auto& WaysFromAbove() {
    static std::map<StoreTypeItem, ProductWay::Give> all;  // complete when main begins
    return all;
}
ProductWay::ProductWay(StoreTypeItem type, Give give) { WaysFromAbove()[type] = give; }

/// A purchase may arrive before any battle has begun.
static PerksManagerSO& GetPerks() {
    ThePerks().Initialize();
    return ThePerks();
}

static void GiveCards(IAPItemData& product, Rarity rarity, int amount) {
    auto drawn = EquipmentsManager::GetRandomRarityCards(rarity, amount);
    EquipmentsManager::AddCards(drawn);
    product.drawnCards.insert(product.drawnCards.end(), drawn.begin(), drawn.end());
}

void IAPItem::ReceiveItem(const Ref<IAPItemData>& product) const {
    int amount = Amount();
    switch (ItemType) {
        case StoreTypeItem::Ally: alliesManager->Recruit(AllyData, true); return;
        case StoreTypeItem::CloneAlly: allySave ? alliesManager->CloneAlly(*allySave, true) : alliesManager->Recruit(AllyData, true); return;
        case StoreTypeItem::Currency: return GameBoxHelper::GetCurrency(Currency)->Earn(amount);
        case StoreTypeItem::Boost: return void(GameBoxHelper::ActiveRandomBoosts(Quantity, "iap"));
        case StoreTypeItem::NoAds: return RaiseIfSet(NoAdsRequest);
        case StoreTypeItem::Cards: return GiveCards(*product, Rarity, amount);
        case StoreTypeItem::Hero: return Hero->Unlock();
        case StoreTypeItem::MoneyKillZombie: return HelperMoneyKill->EarnMoney(float(amount));
        case StoreTypeItem::Supplies: return SupplyManager::ReceiveSupplyRewards(amount);
        case StoreTypeItem::BoostSpeed2X: return Speed2XIAP->ReceiveItem();
        case StoreTypeItem::WieldLegendary: return EquipmentsManager::AddCards(legendayWeapon->GetValue(), amount);
        case StoreTypeItem::CampUpgrade: return campLevel->ForceLevelUpgrade();
        case StoreTypeItem::Event: return RaiseIfSet(iapEvent);
        case StoreTypeItem::PerksCrate: return GetPerks().AddBank(amount);
        case StoreTypeItem::RandomCardPerk: return GetPerks().EarnRandomRarityPerks(Rarity, amount);
        default:
            if (auto give = WaysFromAbove()[ItemType]) give(*this, product);
            else Log::Error("[IAPItem] nothing grants a {} yet", EnumName(ItemType));
    }
}
