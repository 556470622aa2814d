/*
 * Answers whether a deed is within the player's reach by looking its check up in a table and
 * comparing the result with Can. The checks read the managers' present state at each call and
 * store nothing, so the answer can change from one call to the next.
 */
#include "game/tutorial/conditions/ConditionCanDo.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/screens/UIRecruitAlly.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/economy/supplies/SupplyManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/data/HeroData.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/tabs/TabData.h"

REGISTER(ConditionCanDo);

using Asked = const ConditionCanDo&;

// Needs both a free slot in the formation and an ally in storage to fill it. Without an
// AlliesController in the world the answer is no.
static bool CanPlaceAlly(Asked asked) {
    auto* formation = TheWorld().Find<AlliesController>();
    return formation && formation->FindFreeSlot() && !asked.alliesManager->AlliesStorage().empty();
}

static bool CanEquipPerk(Asked asked) {
    auto& manager = *asked.perksManager;
    // An empty slot counts as room only if it is unlocked too.
    bool hasRoom = std::ranges::any_of(manager.perkSlots, [](auto& slot) { return !slot->IsLocked() && !slot->IsOccuped(); });
    return hasRoom && std::ranges::any_of(manager.perks, [&](auto& perk) { return perk->Unlocked() && manager.GetSlotIndex(perk) == 0; });
}

static bool CanTrainHero(Asked asked) {
    auto hero = asked.hero->GetValue();
    // The tree is reached through several links that may be empty, so each is checked before the
    // next is followed.
    if (asked.trainingTab->IsLocked() || !hero || !hero->TrainingTree || !hero->TrainingTree->Data) return false;
    return hero->TrainingTree->Data->CanTrainAny(GameBoxHelper::GetCurrency(Currency::Food)->Value());
}

// OpenPerkCrate and TrainHero also need their tab unlocked. The entries are plain function
// pointers, so a lambda here can't capture anything and gets the condition as its argument.
static const OrderedMap<Deed, bool (*)(Asked)> deeds{{
    {Deed::RaiseStats, [](Asked) { return UpgradeManager::CanPay(UpgradeType::Attack) || UpgradeManager::CanPay(UpgradeType::Health); }},
    {Deed::OpenSupply, [](Asked) { return SupplyManager::SupplyRewardsAmount() > 0 || SupplyManager::CanBuySupply(); }},
    {Deed::UpgradeWeapons, [](Asked) { return WeaponManager::CanUpgradeAnyWeapon(); }},
    {Deed::RecruitAllies, [](Asked asked) { return asked.recruiting->CanPurchase(); }},
    {Deed::PlaceAlly, CanPlaceAlly},
    {Deed::MergeAllies, [](Asked asked) { return asked.alliesManager->HasMergeAvailable(); }},
    {Deed::OpenPerkCrate, [](Asked asked) { return !asked.perksTab->IsLocked() && asked.perksManager->CanUseBank(); }},
    {Deed::EquipPerk, CanEquipPerk},
    {Deed::UpgradePerks, [](Asked asked) { return asked.perksManager->CanUpgradeAny(); }},
    {Deed::TrainHero, CanTrainHero},
}};

// With Can false the condition holds just when the deed is out of reach. Find's result is used
// unchecked, so each Deed must have its entry.
bool ConditionCanDo::IsConditionCompleted() const { return (*deeds.Find(Deed))(*this) == Can; }
