/*
 * Judges a deed by two checks from a table: whether it is possible now and whether it is done.
 * IsConditionCompleted() finds the deed's entry, adds the lock of its page to the first check, and
 * combines the two as the wanted DeedState asks. The checks read the managers and boards afresh at
 * each call, and nothing is stored in between.
 */
#include "game/tutorial/conditions/ConditionDeed.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/screens/UIRecruitAlly.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroData.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/tabs/TabData.h"

REGISTER(ConditionDeed);

using Asked = const ConditionDeed&;

// Needs a free slot and a stored ally at once; where the world has no AlliesController, nobody can
// be placed.
static bool CanPlaceAlly(Asked) {
    auto* formation = TheWorld().Find<AlliesController>();
    return formation && formation->FindFreeSlot() && !TheRoster().AlliesStorage().empty();
}

// Room and perk are looked for separately: one unlocked empty slot and one unlocked perk with slot
// index 0 are enough.
static bool CanEquipPerk(Asked) {
    auto& manager = ThePerks();
    bool hasRoom = std::ranges::any_of(manager.perkSlots, [](auto& slot) { return !slot->IsLocked() && !slot->IsOccupied(); });
    return hasRoom && std::ranges::any_of(manager.perks, [&](auto& perk) { return perk->Unlocked() && manager.GetSlotIndex(perk) == 0; });
}

// Serves twice in the table: as the proof that EquipPerk is done, and as what makes FirePerk
// possible.
static bool HasEquippedPerk(Asked) { return std::ranges::any_of(ThePerks().perkSlots, [](auto& slot) { return slot->IsOccupied(); }); }

// Gives null if no hero is equipped or he has no training tree, so callers must check the result.
static HeroTreeData* FindTree() {
    auto hero = TheHero().equippedHero->GetValue();
    return hero && hero->TrainingTree ? hero->TrainingTree->Data.get() : nullptr;
}

static bool CanTrainHero(Asked) {
    auto* tree = FindTree();
    return tree && tree->CanTrainAny(GameBoxHelper::GetCurrency(Currency::Food)->Value());
}

// A training that has begun counts as well as a finished one. Only the equipped hero's tree is
// asked, so a change of hero can change the answer.
static bool HasTrained(Asked) {
    auto* tree = FindTree();
    return tree && (tree->Purchases.AmountTrained() > 0 || !tree->Purchases.IsAnyTraining().empty());
}

template <class Holds>
static bool AnyBuilding(Holds holds) { return std::ranges::any_of(CampSectionManager::Instance()->Buildings(), holds); }

static bool CanBuild(Asked) {
    // Both must be true of the same building: an affordable one that isn't Available doesn't
    // count, nor does an Available one that is too dear.
    auto isForHim = [](auto& each) { return each->State() == BuildingState::Available && each->ConstructionCost.CanBuy(); };
    return AnyBuilding(isForHim);
}

static bool CanSendToWork(Asked) {
    // The waiting building and the free worker are looked for independently; which worker would go
    // to which building plays no part.
    return AnyBuilding([](auto& each) { return each->State() == BuildingState::Waiting; }) && !WorkersManager::Instance()->GetFreeWorkers().empty();
}

struct KnownDeed {
    bool (*isPossible)(Asked);  // while its page is unlocked
    bool (*isDone)(Asked);
    // Points to a member of ConditionDeed and not to a tab, because the table is static while each
    // condition holds its own tabs.
    Usual<TabData> ConditionDeed::*page = nullptr;  // none: the deed is done where nothing is locked
};

// Level 1 is taken as the level before any upgrade: 1 gives false, 2 gives true.
static bool HasRaised(UpgradeType stat) { return UpgradeManager::GetLevel(stat) > 1; }

// Some deeds are done by a count, such as AmountMerges(), others by the present state: PlaceAlly,
// EquipPerk and SendToWork are done only while an ally, a perk or a worker is in place, so they
// can become undone and then New again.
static const OrderedMap<Deed, KnownDeed> deeds{{
    {Deed::RaiseHealth, {[](Asked) { return UpgradeManager::CanPay(UpgradeType::Health); }, [](Asked) { return HasRaised(UpgradeType::Health); }}},
    {Deed::RaiseStats, {[](Asked) { return UpgradeManager::CanPay(UpgradeType::Attack) || UpgradeManager::CanPay(UpgradeType::Health); },
                        [](Asked) { return HasRaised(UpgradeType::Attack) || HasRaised(UpgradeType::Health); }}},
    {Deed::OpenSupply, {[](Asked) { return SupplyManager::Instance()->weaponSupply->CanOpen(); },
                        [](Asked) { return SupplyManager::Instance()->weaponSupply->AmountSuppliesOpened() > 0; }}},
    {Deed::UpgradeWeapons, {[](Asked) { return WeaponManager::CanUpgradeAnyWeapon(); },
                            [](Asked) {
                                // As with the stats, a weapon at level 1 counts as not upgraded
                                // yet.
                                auto isImproved = [](auto weapon) { return WeaponManager::GetWeaponLevel(weapon) > 1; };
                                return std::ranges::any_of(WeaponManager::ProtagonistWeapons(), isImproved);
                            }}},
    {Deed::RecruitAllies, {[](Asked asked) { return asked.recruiting->CanPurchase(); }, [](Asked) { return TheRoster().AmountRecruited() > 0; },
                           &ConditionDeed::alliesTab}},
    {Deed::PlaceAlly, {CanPlaceAlly, [](Asked) { return !TheRoster().AlliesSlot().empty(); }, &ConditionDeed::alliesTab}},
    {Deed::MergeAllies, {[](Asked) { return TheRoster().HasMergeAvailable(); }, [](Asked) { return TheRoster().AmountMerges() > 0; },
                         &ConditionDeed::alliesTab}},
    {Deed::OpenPerkCrate, {[](Asked) { return ThePerks().CanUseBank(); }, [](Asked) { return ThePerks().AmountCrateOpened() > 0; },
                           &ConditionDeed::perksTab}},
    {Deed::EquipPerk, {CanEquipPerk, HasEquippedPerk, &ConditionDeed::perksTab}},
    {Deed::FirePerk, {HasEquippedPerk, [](Asked) { return ThePerks().AmountUsed() > 0; }}},
    {Deed::UpgradePerks, {[](Asked) { return ThePerks().CanUpgradeAny(); },
                          [](Asked) { return std::ranges::any_of(ThePerks().perks, [](auto& perk) { return perk->Level() > 1; }); },
                          &ConditionDeed::perksTab}},
    {Deed::TrainHero, {CanTrainHero, HasTrained, &ConditionDeed::trainingTab}},
    {Deed::BoostDamage, {[](Asked asked) { return asked.damageBoost->CanStart(); }, [](Asked asked) { return asked.damageBoost->Starts() > 0; }}},
    {Deed::Build, {CanBuild, [](Asked) { return CampSectionManager::Instance()->GetAmountConstructed() > 0; }, &ConditionDeed::campTab}},
    {Deed::SendToWork, {CanSendToWork, [](Asked) { return AnyBuilding([](auto& each) { return bool(each->GetWorker()); }); }, &ConditionDeed::campTab}},
}};

bool ConditionDeed::IsConditionCompleted() const {
    auto& deed = *deeds.Find(Deed);
    // The lock is tested first, so a deed's own check isn't even run while its page is locked.
    auto isPossible = [&] { return (!deed.page || !(this->*deed.page)->IsLocked()) && deed.isPossible(*this); };
    switch (Is) {
        case DeedState::Possible: return isPossible();
        // The page's lock plays no part here: what is done stays done even if the tab is locked.
        case DeedState::Done: return deed.isDone(*this);
        case DeedState::New: return !deed.isDone(*this) && isPossible();
        // The exact opposite of New. If a merge is available but none was ever made and alliesTab
        // is locked, Possible, Done and New are false and NotNew is true.
        case DeedState::NotNew: return deed.isDone(*this) || !isPossible();
    }
    // Reached only if Is has none of the four values.
    return false;
}
