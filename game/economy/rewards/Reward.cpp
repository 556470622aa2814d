/*
 * Grants a Reward and names its picture. CollectReward chooses by RewardType who books the amount,
 * and for some types an event or a popup then shows what came. Drops in the world are asked for in
 * addition to the grant and don't change it. GetIcon makes its choice by the same type, and
 * ValueIo reads and writes the fields.
 */
#include "game/economy/rewards/Reward.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "engine/ui/Sprite.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/DropAllies.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/EconomyBoard.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/economy/supplies/SupplyDropConfiguration.h"
#include "game/economy/supplies/SupplyManager.h"
#include "game/hero/data/HeroData.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeConfiguration.h"

void ValueIo<Reward>::Read(Reward& reward, const JsonValue& from, Reader& reader) {
    reader.ReadFields(&reward, FieldsOf(reward), "Reward", from);
}
void ValueIo<Reward>::Write(const Reward& reward, JsonWriter& to, const Names& names) {
    WriteFields(&reward, FieldsOf(const_cast<Reward&>(reward)), to, names);
}

/// One card each.
static void GiveWeapons(const std::vector<WeaponSet>& weapons) {
    // The cards are booked before the event is raised, so the grant doesn't depend on anybody
    // listening.
    EquipmentsManager::AddCards(weapons);
    TheEconomy().showSupply->Raise({weapons});
}

static void GiveAllies(const Reward& reward) {
    // The conversion drops a fraction: an Amount of 2.9 asks for 2 allies.
    auto allies = TheAllies().roster->GetRandomAlliesByRarity(reward.AllyRarity, int(reward.Amount));
    for (auto& kind : allies) TheAllies().roster->Recruit(kind, true);
    TheAllies().showDropAllies->Raise({allies});
}

/// A reward may come before any battle has begun.
static PerksManagerSO& GetPerks() {
    // This runs at each use, and twice for a perk crate with drops, so Initialize must bear being
    // repeated.
    ThePerks().Initialize();
    return ThePerks();
}

/// It runs from now on, which nobody would notice on the page where he claimed it.
static void ShowBoost(BoostType type) {
    auto boost = GameBoxHelper::GetBoost(type);
    // The text takes the boost's value at this moment, which is why StartBoost starts the boost
    // first and calls this last.
    UIPopupReward::Show(boost->Title.Get(), boost->Icon, boost->Description.Get(boost->CurrentValue()));
}

static void StartBoost(BoostType boost, int minutes) {
    // The factor 60.0 makes the product a double. 40,000,000 minutes are 2,400,000,000 seconds,
    // more than a 32-bit int holds, and would overflow before Saturate could act.
    GameBoxHelper::GetBoost(boost)->StartBoost(Saturate<int>(minutes * 60.0));
    Statics<DesignEvents>().Design(fmt::format("boost:used:{}:reward", EnumName(boost)), AssetsBox::Level());
    ShowBoost(boost);
}

static void UnlockHero(HeroData& hero) {
    hero.Unlock();
    UIPopupReward::Show(hero.Name.Get(), hero.RenderMenuData);
}

static void GiveKeys(const Reward& reward) {
    // Each challenge gets the full amount: an Amount of 3 with two challenges earns 3 keys for
    // each. With an empty list none are earned, but the popup still shows.
    for (auto& challenge : reward.challenges) challenge->EarnStoreKey(int(reward.Amount));
    UIPopupReward::Show(LocalizedString{"challenges.Keys"}.Get(), reward.GetIcon());
}

void Reward::CollectReward(bool drop, int amountDrop, Vector3 position) const {
    switch (RewardType) {
        case ::RewardType::Currency: {
            auto wallet = GameBoxHelper::GetCurrency(Currency);
            wallet->Earn(Amount);
            // amountDrop counts drops, not money: an Amount of 500 with amountDrop 3 earns 500 and
            // shows 3 drops worth 0.
            for (int i = 0; drop && i < amountDrop; ++i) wallet->SpawnDrop(0, position);  // the wallet has it all already
            return;
        }
        case ::RewardType::Boost:
            // Amount means minutes only for a named boost. With Random it goes to
            // ActiveRandomBoosts instead, and each boost that comes back gets its own popup.
            if (!Random) return StartBoost(Boost, int(Amount));
            for (BoostType boost : GameBoxHelper::ActiveRandomBoosts(int(Amount), "reward")) ShowBoost(boost);
            return;
        // Without a hero nothing is unlocked and no popup shows.
        case ::RewardType::Hero: return hero ? UnlockHero(*hero) : void();
        case ::RewardType::Supply:
            if (drop && amountDrop > 0) GameBoxHelper::DropSupply(amountDrop, position);
            return SupplyManager::ReceiveSupplyRewards(int(Amount));
        case ::RewardType::WeaponCard: return EquipmentsManager::AddCards(Weapon, int(Amount));
        case ::RewardType::RandonWeapons: return GiveWeapons(dropConfiguration->OpenSupply(int(Amount)));
        case ::RewardType::RandomWeaponsByRarity: return GiveWeapons(EquipmentsManager::GetRandomRarityCards(CardRarity, int(Amount)));
        case ::RewardType::RecruitByRarity: return GiveAllies(*this);
        case ::RewardType::RandomPerkByRarity: return GetPerks().EarnRandomRarityPerks(PerkRarity, int(Amount));
        case ::RewardType::PerkCrate:
            if (drop && amountDrop > 0) GetPerks().DropCrate(position, float(amountDrop));
            return GetPerks().AddBank(int(Amount));
        case ::RewardType::ChallengeKey: return GiveKeys(*this);
        case ::RewardType::None: return;
        // Data that still holds this type grants nothing and leaves only a warning.
        case ::RewardType::ImproveStats: return Log::Warning("Do not exist anymore!");
        // A type without a case above ends here: the error is logged and the player gets nothing.
        default: Log::Error("[Reward] nothing grants a {} yet", EnumName(RewardType));
    }
}

std::string Reward::GetIcon() const {
    switch (RewardType) {
        case ::RewardType::Currency: return std::string(EnumName(Currency));
        case ::RewardType::Boost: return "StoreBoost";
        case ::RewardType::Hero: return "battle-gear";
        case ::RewardType::ChallengeKey: return "AllChallenges";
        // A weapon with an icon of its own uses that; without one it falls through to the card
        // picture for CardRarity, such as CardCommon.
        case ::RewardType::WeaponCard: if (auto icon = WeaponManager::GetWeaponIcon(Weapon)) return icon->name; [[fallthrough]];
        case ::RewardType::RandonWeapons: case ::RewardType::RandomWeaponsByRarity: return fmt::format("Card{}", EnumName(CardRarity));
        case ::RewardType::RandomPerkByRarity: return fmt::format("Joker{}", EnumName(PerkRarity));
        case ::RewardType::RecruitByRarity: return "backup";
        case ::RewardType::PerkCrate: return "StoreCrate";
        // Supply has no case of its own and takes this picture, as does each type not listed
        // above.
        default: return "StoreSupplies";
    }
}
