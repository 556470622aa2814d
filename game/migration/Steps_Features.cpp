#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/ads/rewards/RewardConfiguration.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingSaveData.h"
#include "game/camp/model/CampBoost.h"
#include "game/core/gates/ForceUnlock.h"
#include "game/progression/LockAny.h"
#include "game/core/library/Utility.h"
#include "game/core/time/Period.h"
#include "game/core/time/TimeHelper.h"
#include "game/expeditions/run/Expedition.h"
#include "game/migration/KeyMove.h"
#include "game/migration/Steps.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/ui/tabs/TabLockedButton.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <limits>



/// An asset's name as loose keys spelt it.
static std::string ToKey(std::string_view name) {
    std::string key = Utility::ToUpper(name);
    std::ranges::replace(key, ' ', '_');
    return key;
}

void Migration::MigrateChallenges() {
    for (auto* challenge : Statics<Content>().All<ChallengeConfiguration>()) {
        std::string name = Utility::ToUpper(challenge->Name);
        KeyMove move(*challenge->Save);
        move.Take<int>(Preferences::Hidden(), fmt::format("HIGGER_CHALLENGE_{}_DIFFICULTY_WON", Utility::ToUpper(EnumName(challenge->Type))), "HiggerWon");
        move.Take<int>(Preferences::Hidden(), fmt::format("UNLOCKED_CHALLENGE_{}_LEVEL", name), "LevelUnlocked");
        move.TakeTime(Preferences::Hidden(), "LAST_DAILY_CHALLENGE_KEY_COLLECTED_" + name, "LastDailyCollected");
        move.Take<int>(Preferences::Hidden(), fmt::format("CHALLENGE_{}_KEYS_USED", name), "UsedKeys");
        move.Take<int>(Preferences::Hidden(), fmt::format("CHALLENGE_{}_STORE_KEYS", name), "StoreKeys");
        move.Finish();
    }
}

// ---- the camp and its people

void Migration::MigrateCampSaves() {
    KeyMove move(GetGroup("CampSave"));
    move.Take<float>(Preferences::Hidden(), "CAMP_XP", "Exp");
    move.TakeRecord<CampBoostSave>("CAMP_BOOST_SAVE", "Boost");
    for (auto* building : Statics<Content>().All<BuildingData>()) {
        std::string place = building->Place;
        std::erase(place, ' ');
        move.TakeRecord<BuildingSaveData>(fmt::format("BUILDING_{}_SAVE", building->name), place);
    }
    move.Drop(Preferences::Hidden(), "CAMP_REWARDS_COLLECTED");  // follows from the camp's level now
    move.Finish();
}

void Migration::MigrateExpeditionsSaves() {
    KeyMove move(GetGroup("ExpeditionsSave"));
    move.Take<bool>(Preferences::Hidden(), "IN_EXPEDITION_TUTORIAL", "InTutorial");
    move.TakeTime(Preferences::Hidden(), "NEW_EXPEDITION_DATE", "LastExpeditionDay");
    move.TakePercentList<ExpeditionPlace>("IN_USE_PLACES_EXPEDITION", "PlacesUsing");
    move.TakePercentList<ExpeditionRank>("IN_USE_RANKS_EXPEDITION", "RanksUsing");
    KV_Dictionary<ExpeditionRank, int> completed;
    int rank = 0;
    for (auto* old : {"Trek", "Scouting", "Excursion", "HuntingTrip", "Venture", "Journey", "Odyssey"}) {
        std::string key = fmt::format("EXPEDITION_{}_COMPLETED", old);
        ++rank;
        if (move.Drop(Preferences::Hidden(), key)) completed[ExpeditionRank(rank)] = Preferences::Hidden().GetInt(key);
    }
    if (!completed.entries.empty()) move.Give("Completeds", completed);
    for (int slot = 0; slot < 5; ++slot) move.TakeRecord<Saved<Expedition>>(fmt::format("EXPEDITION_{}_SAVE", slot), fmt::format("Expedition{}", slot + 1));
    move.Finish();
}

// ---- locks

void Migration::MigrateForceUnlocksSaves() {
    for (auto* unlock : Statics<Content>().All<ForceUnlock>()) {
        KeyMove move(*unlock->tabsSave);
        std::string old = "FORCE_UNLOCKED_" + unlock->name;
        move.Take<bool>(Preferences::Hidden(), old, Utility::ToUpper(old));
        move.Finish();
    }
}

void Migration::MigrateLocksAnySaves() {
    for (auto* lock : Statics<Content>().All<LockAny>()) {
        KeyMove move(*lock->lockAnySave);
        move.Take<bool>(Preferences::Hidden(), "LOCKED_ANY_LOCKED_ANY_" + lock->name, "LOCK_" + ToKey(lock->name));  // doubled prefix: so it was saved
        move.Finish();
    }
}

void Migration::MigrateTabsSaves() {
    KeyMove move(GetGroup("TabsSave"));
    for (auto* tab : Statics<Content>().All<TabLockedButton>()) {
        std::string key = fmt::format("TAB_BUTTON_{}_LOCKED", tab->ID.empty() ? tab->name : tab->ID);
        move.Take<bool>(Preferences::Hidden(), key, key);
    }
    move.Finish();
}

// ---- missions and quests

void Migration::MigrateDailyMissionSaves() {
    KeyMove move(GetGroup("DailyMissionsSave"));
    move.Take<int>(Preferences::Hidden(), "CURRENT_DAY_DAILY_MISSIONS", "CurrentDay");
    move.Take<int>(Preferences::Hidden(), "TOTAL_DAILY_MISSION_COMPLETED", "TotalCompleted");
    move.TakeTime(Preferences::Plain(), "KEY_LAST_DAILY_MISSION_TIME", "StartDateMissions");
    move.Drop(Preferences::Plain(), "KEY_SAVE_DAILY_MISSION_PROGRESS");
    move.Drop(Preferences::Hidden(), "COUNTER_DAILY_MISSIONS_CLAIMED");
    move.Finish();
}

/// In the oldest versions the progress could overflow to infinity or NaN.
static double MendProgress(double progress) {
    if (!std::isnan(progress)) return std::clamp(progress, 0.0, double(std::numeric_limits<float>::max()));
    Log::Warning("Quest Manager: Progress: Resetting NaN value for: Progress quest");
    return 0;
}

void Migration::MigrateQuestSaves() {
    KeyMove move(GetGroup("QuestsSave"));
    move.Take<int>(Preferences::Hidden(), "CURRENT_INDEX_QUEST", "Current");
    move.Take<bool>(Preferences::Hidden(), "COMPLETED_INDEX_QUEST", "Completed");
    move.Take<bool>(Preferences::Hidden(), "FIRST_QUEST_ANALYTICS", "First");
    if (move.Drop(Preferences::Hidden(), "MISSION_QUEST_PROGRESS")) {
        double progress = Preferences::Hidden().GetDouble("MISSION_QUEST_PROGRESS");
        move.Give("Progress", Preferences::Hidden().GetBool("MISSION_QUEST_PROGRESS_CONVERTED") ? progress : MendProgress(progress));
    }
    move.Drop(Preferences::Hidden(), "MISSION_QUEST_PROGRESS_CONVERTED");
    move.Finish();
}

/// Until version 1.4 a day of the season pass lasted 24 hours, also for owners of the premium pass. The day that is running still ends
/// when the player was told, so that missions which he has finished can be claimed until then. This is also true if the clock is wrong today.
void Migration::MigrateSeasonPassDay() {
    auto& pass = GetGroup("SurvivorPassSave");
    Period day(pass, "StartDailyMissions", Day::PaidFor);
    if (!day.HasBegun() || !pass.Get("Premium", false)) return;
    day.EndAt(TimeHelper::GetTimeFromString(pass.Get("StartDailyMissions", "")) + TimeSpan::FromHours(24));
}

// ---- store, supplies and videos

void Migration::MigrateStoresSaves() {
    KeyMove move(GetGroup("StoreSave"));
    move.TakeTime(Preferences::Hidden(), "KEY_STARTED_BEFORE_DAILY", "StartDaily");
    move.Take<int>(Preferences::Hidden(), "COUNT_TIMED_SUPPLY_COLLECTED", "TimedSupplyCollected");
    move.TakeTime(Preferences::Hidden(), "LAST_TIMED_SUPPLY_COLLECTED", "LastTimeSupplyCollected");
    for (auto* rarity : {"Common", "Uncommon", "Rare", "Epic", "Legendary"})
        move.TakeCommaList<int>("KEY_DAILY_PRODUCT_WEAPONS_" + Utility::ToUpper(rarity), fmt::format("Weapon{}", rarity));
    for (auto* item : Statics<Content>().All<ItemStoreNoIAP>())
        move.Take<int>(Preferences::Hidden(), fmt::format("KEY_ITEM_{}_NO_STORE_PRODUCT_PURCHASED", ToKey(item->name)), "ITEM_" + ToKey(item->name));
    move.Finish();
}

void Migration::MigrateSupplySaves() {
    KeyMove move(GetGroup("SuppliesSave"));
    move.Take<int>(Preferences::Hidden(), "FREE_SUPPLIES_USED", "FreeUseds");
    move.Take<int>(Preferences::Hidden(), "AMOUNT_SUPPLIES_OPENED", "AmountOpened");
    move.TakeTime(Preferences::Hidden(), "NEXT_FREE_SUPPLY", "NextFreeSupply");
    move.Finish();
}

namespace {
struct Counters {
    KV_Dictionary<RewardRequest, RewardRecharge> UsedRewards;
    FIELDS(Counters, NoBase, UsedRewards)
};
}  // namespace

void Migration::MigrateRewardsVideoSaves() {
    KeyMove move(GetGroup("VideoSave"));
    if (auto counters = move.ReadRecord<Counters>("SAVE_REWARD_COUNTER_PROGRESS")) move.Give("Useds", counters->UsedRewards);
    move.Finish();
}

// ---- tutorials

void Migration::MigrateSubtutorialsSaves() {
    KeyMove move(GetGroup("TutorialSave"));
    for (auto* tutorial : Statics<Content>().All<TutorialSet>()) {
        for (auto* what : {"STARTED", "COMPLETED"}) {
            std::string key = fmt::format("SUBTUTORIAL_SAVE_{}_{}", what, tutorial->TutorialName);
            move.Take<bool>(Preferences::Hidden(), key, key);
        }
        std::string steps = "SUBTUTORIAL_SAVE_COMPLETED_STEPS_" + tutorial->TutorialName;
        move.TakeCommaList<int>(steps, steps);
    }
    move.Finish();
}

static std::string StepsOf(std::string_view tutorial) { return fmt::format("TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_{}", tutorial); }

/// Tutorials that the oldest versions saved by a number, and still older ones by the level at which they came.
static void TakeNumbered(KeyMove& move, std::vector<std::string>& completed) {
    static constexpr std::array names{"L1", "L2", "L3", "L4", "L6", "L8", "Challenge", "Heroes", "Camp", "Expedition"};
    static constexpr std::array levels{1, 2, 3, 4, 6, 8, 20};
    auto numbers = PrefsSave::Get<int>("TUTORIAL_SAVE_COMPLETED_TUTORIALS");
    for (int number = 0; number < int(levels.size()); ++number) {
        std::string key = fmt::format("KV_TUTORIAL_COMPLETED_{}", levels[number]);
        if (move.Drop(Preferences::Plain(), key) && Preferences::Plain().GetInt(key) == 1 && !std::ranges::count(numbers, number)) numbers.push_back(number);
    }
    for (int number : numbers) {
        if (number < 0 || number >= int(names.size())) continue;
        std::string name = names[number];
        move.TakeCommaList<int>(StepsOf(std::to_string(number)), StepsOf(name));
        completed.push_back(name);
    }
    move.Drop(Preferences::Hidden(), "TUTORIAL_SAVE_COMPLETED_TUTORIALS");
}

void Migration::MigrateTutorialsSaves() {
    KeyMove move(GetGroup("TutorialSave"));
    auto completed = PrefsSave::Get<std::string>("TUTORIAL_SAVE_COMPLETED_TUTORIALS_NEW");
    TakeNumbered(move, completed);
    if (!completed.empty()) move.Give("Completeds", completed);
    for (auto* tutorial : Statics<Content>().All<TutorialSet>()) move.TakeCommaList<int>(StepsOf(tutorial->TutorialName), StepsOf(tutorial->TutorialName));
    for (auto* key : {"TUTORIAL_SAVE_STARTED_TUTORIALS", "TUTORIAL_SAVE_COMPLETED_TUTORIALS_NEW"}) move.Drop(Preferences::Hidden(), key);
    move.Finish();
}
