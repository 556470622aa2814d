#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/formation/SlotLock.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingSaveData.h"
#include "game/camp/types.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/run/Expedition.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/migration/KeyMove.h"
#include "game/migration/Steps.h"
#include <algorithm>
#include <array>

// The old rosters named an ally by its type and a tier from 1 to 15.
int Migration::GetIndex(AllyType type, int tier) {
    static constexpr std::array melee{17, 11, 5, 4, 26, 16, 7, 1, 3, 29, 27, 8, 21, 13, 14}, ranged{20, 12, 2, 15, 25, 0, 18, 24, 6, 19, 23, 28, 9, 22, 10};
    if (tier < 1 || tier > int(melee.size())) return 0;
    return (type == AllyType::Melee ? melee : ranged)[tier - 1];
}

static KV_SaveGroup& GroupOf(AllyType type) { return Migration::GetGroup(type == AllyType::Melee ? "AlliesMeleeSave" : "AlliesRangedSave"); }

// ---- two rosters become one

static KV_Dictionary<int, SlotSave> TakeSlots(KeyMove& move, const std::string& name, int count) {
    Preferences& from = Preferences::Hidden();
    KV_Dictionary<int, SlotSave> slots;
    for (int slot = 0; slot < count; ++slot) {
        std::string unlocked = fmt::format("SLOT_{}_{}_UNLOCKED", name, slot), videos = fmt::format("SLOT_{}_{}_ADS_COUNT", name, slot);
        bool wasUnlocked = move.Drop(from, unlocked), wasPaid = move.Drop(from, videos);
        if (wasUnlocked || wasPaid) slots[slot] = {from.GetBool(unlocked), from.GetInt(videos)};
    }
    return slots;
}

static KV_Dictionary<int, int> TakeFreeAllies(KeyMove& move, const std::string& name) {
    Preferences& from = Preferences::Hidden();
    KV_Dictionary<int, int> free;
    for (int tier = 1; tier <= 15; ++tier) {
        std::string key = fmt::format("{}_FREE_TIER_{}_ALLIES_TO_USE", name, tier);
        if (move.Drop(from, key) && from.GetInt(key) > 0) free[tier] = from.GetInt(key);
        move.Drop(from, fmt::format("ALLY_{}_{}_FIRST_DEPLOY", name, tier));
    }
    return free;
}

void Migration::MigrateAllies(AllyType type) {
    Preferences& from = Preferences::Hidden();
    const std::string name = Utility::ToUpper(EnumName(type));
    KeyMove move(GroupOf(type));
    move.Take<int>(from, name + "_ALLIES_RECRUIT_BUY_AMOUNT", "Recruits");
    move.Take<int>(from, name + "_ALLIES_MERGE_BUY_AMOUNT", "Merges");
    move.TakeCommaList<int>(fmt::format("ALLIES_{}_REWARD_CLAIMED", name), "ClaimedRewards");
    std::vector<int> allies(8);
    for (int slot = 0; slot < int(allies.size()); ++slot) {
        std::string tier = fmt::format("{}_ALLY_{}_TIER", name, slot);
        if (move.Drop(from, tier)) allies[slot] = from.GetInt(tier);
    }
    const auto slots = TakeSlots(move, name, int(allies.size()));
    const auto free = TakeFreeAllies(move, name);
    if (std::ranges::any_of(allies, [](int tier) { return tier > 0; })) move.Give("Allies", allies);
    if (!free.entries.empty()) move.Give("FreeAllies", free);
    if (!slots.entries.empty()) move.Give("Slots", slots);
    for (auto& key : {name + "_CATEGORY_LEVEL", "OFFER_ALLIES_" + name}) move.Drop(from, key);
    move.Finish();
}

/// Adds to the new roster one ally of each tier up to the highest that the player had of this type, and his unused free allies.
/// Allies whose reward he had not claimed yet also go to toBeClaimed.
static void Gather(AllyType type, std::vector<SavedAlly>& roster, std::vector<int>& toBeClaimed) {
    KV_SaveGroup& old = GroupOf(type);
    auto add = [&](int tier) {
        auto ally = std::make_shared<AllySave>();
        ally->IndexAlly = Migration::GetIndex(type, tier);
        roster.push_back(ally);
        return ally->IndexAlly;
    };
    auto tiers = old.Get<std::vector<int>>("Allies"), claimed = old.Get<std::vector<int>>("ClaimedRewards");
    for (int tier = 1, best = tiers.empty() ? 0 : std::ranges::max(tiers); tier <= best; ++tier) {
        int index = add(tier);
        if (!std::ranges::count(claimed, tier)) toBeClaimed.push_back(index);
    }
    for (auto& [tier, count] : old.Get<KV_Dictionary<int, int>>("FreeAllies").entries)
        for (int i = 0; i < count; ++i) add(tier);
}

static int CountRows(int allies) {
    auto& bench = *TheAllies().bench;
    return std::clamp((allies + 3) / 4, bench.StartRows(), std::max(bench.StartRows(), bench.MaxRows()));
}

/// Unlocks this SlotLock if the player had opened old slot `first` or the one after it, of either type: they were not free either.
static void OpenSlot(const char* asset, int first) {
    for (AllyType type : {AllyType::Melee, AllyType::Ranged})
        for (int slot : {first, first + 1}) {
            if (!GroupOf(type).Get<KV_Dictionary<int, SlotSave>>("Slots").Get(slot).Unlocked) continue;
            auto& lock = *Statics<Content>().Find<SlotLock>(asset);
            lock.Initialize();
            return lock.Unlock();
        }
}

void Migration::MigrateAllies() {
    KV_SaveGroup &melee = GroupOf(AllyType::Melee), &ranged = GroupOf(AllyType::Ranged), &now = GetGroup("AlliesSave");
    if (melee.Data().IsEmpty() && ranged.Data().IsEmpty()) return;
    for (auto* key : {"AlliesSlot", "HighTiers", "Rank", "AmountOpened"}) now.DeleteKey(key);  // they belong to the replaced roster
    for (auto* key : {"Recruits", "Merges"}) now.Set(key, melee.Get(key, 0) + ranged.Get(key, 0), false);
    std::vector<SavedAlly> roster;
    std::vector<int> toBeClaimed;
    for (AllyType type : {AllyType::Melee, AllyType::Ranged}) Gather(type, roster, toBeClaimed);
    now.Set("BenchRows", CountRows(int(roster.size())), false);
    now.Set("ToBeClaimed", toBeClaimed, false);
    now.Set("Allies", roster, false);
    OpenSlot("SixthSlot", 4);
    OpenSlot("SeventhSlot", 6);
    now.SaveData();
    for (KV_SaveGroup* old : {&melee, &ranged}) old->DeleteData();
}

// ---- saves that name allies by type and tier

/// Runs one part of a step: what it can't read stays as it is, and the next parts still run.
template <class Does>
static void Try(const char* what, Does does) {
    try {
        does();
    } catch (const std::exception& problem) {
        Log::Error("Error on migrate {}: {}", what, problem.what());
    }
}

namespace {
constexpr int unknown = -999;  // the field is missing: the save has today's form

struct Old_WorkerSave : WorkerSave {
    AllyType Type{};
    int Tier = unknown;
    FIELDS(Old_WorkerSave, WorkerSave, Type, Tier)
};
using OldWorkers = std::vector<Old_WorkerSave>;

struct Old_Expedition {
    std::string AlliesTierString, AlliesTypeString;
    FIELDS(Old_Expedition, NoBase, AlliesTierString, AlliesTypeString)
};

struct Old_BuildingSaveData {
    int Worker = unknown;
    AllyType WorkerType{};
    FIELDS(Old_BuildingSaveData, NoBase, Worker, WorkerType)
};
}  // namespace

static std::vector<WorkerSave> Renew(OldWorkers old) {
    for (auto& worker : old)
        if (worker.Tier != unknown) worker.IndexAlly = Migration::GetIndex(worker.Type, worker.Tier);
    return {old.begin(), old.end()};
}

void Migration::MigrateWorkersSaves() {
    KeyMove move(GetGroup("WorkersSave"));
    if (move.Drop(Preferences::Hidden(), "SAVE_WORKERS")) move.Give("Workers", Renew(PrefsSave::LoadList<Old_WorkerSave>("SAVE_WORKERS")));
    move.TakePercentList<HeroesUsage>("SAVE_PROTAGONIST", "Heroes");
    move.Finish();
}

static void MigrateOldWorkers() {
    KV_SaveGroup& group = Migration::GetGroup("WorkersSave");
    auto workers = group.Get<OldWorkers>("Workers");
    if (std::ranges::any_of(workers, [](auto& worker) { return worker.Tier != unknown; })) group.Set("Workers", Renew(workers));
}

static void MigrateOldExpeditions() {
    KV_SaveGroup& group = Migration::GetGroup("ExpeditionsSave");
    for (int slot = 1; slot <= 5; ++slot) {
        std::string key = fmt::format("Expedition{}", slot);
        auto old = group.Get<Old_Expedition>(key);
        auto tiers = PrefsSave::Parse<int>(old.AlliesTierString, '%'), types = PrefsSave::Parse<int>(old.AlliesTypeString, '%');
        if (tiers.empty() || tiers.size() != types.size()) continue;  // damaged: the other expeditions are still moved
        auto expedition = group.Get<Saved<Expedition>>(key);
        expedition->IndexAllies.clear();
        for (std::size_t i = 0; i < tiers.size(); ++i)
            expedition->IndexAllies.push_back(tiers[i] <= 0 ? -1 : Migration::GetIndex(AllyType(types[i]), tiers[i]));
        group.Set(key, expedition);
    }
}

static void MigrateOldBuildings() {
    KV_SaveGroup& group = Migration::GetGroup("CampSave");
    for (auto* building : Statics<Content>().All<BuildingData>()) {
        std::string key = building->Place;
        std::erase(key, ' ');
        auto old = group.Get<Old_BuildingSaveData>(key);
        if (old.Worker == unknown) continue;
        auto now = group.Get(key, BuildingSaveData(building->StartConstructed));
        now.IndexAlly = old.Worker <= 0 ? -1 : Migration::GetIndex(old.WorkerType, old.Worker);
        group.Set(key, now);
    }
}

void Migration::MigrateNewAlliesSystem() {
    Try("new Allies System: Workers", MigrateOldWorkers);
    Try("new Allies System: Expeditions", MigrateOldExpeditions);
    Try("new Allies System: Buildings", MigrateOldBuildings);
}

/// Sets the rank that old versions did not have yet, from the number of draws, which they saved for allies only as "Recruits".
template <class Rank>
static void GiveRank(KV_SaveGroup& group, const std::vector<Rank>& ranks) {
    int count = group.Get("AmountOpened", group.Get("Recruits", 0));
    if (group.HasKey("Rank") || count == 0 || ranks.empty()) return;
    auto rank = std::ranges::find_if(ranks, [&](auto& one) { return one.PullsForRankUp > count; });
    group.Set("AmountOpened", count, false);
    group.Set("Rank", int(std::min(rank - ranks.begin(), std::ssize(ranks) - 1)));
}

void Migration::MigrateNewGachaRecruitments() {
    Try("MigrateNewGachaRecruitments: Recruitments", [] { GiveRank(GetGroup("AlliesSave"), TheAllies().roster->ranks); });
    Try("MigrateNewGachaRecruitments: Supplies", [] {
        GiveRank(GetGroup("SuppliesSave"), Statics<Content>().Find<SupplyDropConfiguration>("WeaponSupply")->Ranks);
    });
}
