#include "game/migration/MigrateCloudSave.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "game/migration/Steps.h"
#include "game/save/KV_SaveGroup.h"
#include <fmt/format.h>

REGISTER(MigrateCloudSave);

using namespace Migration;

namespace {
struct Step {
    const char* name;  // part of stored keys: never change it
    void (*does)();
};
constexpr Step steps[] = {
    {"DailyRewards2", MigrateDailyRewardsSave},
    {"Upgrades", MigrateUpgradeSaves},
    {"PlayerConfigs", MigratePlayerConfigsSaves},
    {"Heroes", MigrateHeroes},
    {"AlliesMelee", [] { MigrateAllies(AllyType::Melee); }},
    {"AlliesRanged", [] { MigrateAllies(AllyType::Ranged); }},
    {"Allies", MigrateAllies},
    {"Challenges", MigrateChallenges},
    {"Camp", MigrateCampSaves},
    {"DailyMissions", MigrateDailyMissionSaves},
    {"Expeditions", MigrateExpeditionsSaves},
    {"ForceUnlocks", MigrateForceUnlocksSaves},
    {"Store", MigrateStoresSaves},
    {"LocksAny", MigrateLocksAnySaves},
    {"Quests", MigrateQuestSaves},
    {"RewardsVideo", MigrateRewardsVideoSaves},
    {"Supplies", MigrateSupplySaves},
    {"Subtutorials", MigrateSubtutorialsSaves},
    {"Tutorial", MigrateTutorialsSaves},
    {"Tabs", MigrateTabsSaves},
    {"Weapons", MigrateWeaponsSaves},
    {"Workers", MigrateWorkersSaves},
    // KV_Login has the next two run again after each restore from the cloud, whose copy may come from an old version.
    {"NewAlliesSystem", MigrateNewAlliesSystem},
    {"NewGachaRecruitments", MigrateNewGachaRecruitments},
    {"SeasonPassDay", MigrateSeasonPassDay},
};
}  // namespace

static std::string MarkerOf(std::string_view step) { return fmt::format("DATA_{}_MIGRATED", step); }
bool MigrateCloudSave::IsGroupMigrated(std::string_view step) { return Preferences::Hidden().GetBool(MarkerOf(step)); }
void MigrateCloudSave::SetGroupMigrated(std::string_view step) { Preferences::Hidden().SetBool(MarkerOf(step), true); }

/// Renames the saved video counter of the double-speed boost, which old versions called "SpeedBoost".
static void UpdateSomeJsonsData() {
    constexpr const char* marker = "DATA_RewardsVideo_UPDATED";
    constexpr std::string_view old = "\"SpeedBoost\"";
    if (Preferences::Hidden().GetBool(marker)) return;
    auto& videos = GetGroup("VideoSave");
    std::string used = videos.Data().GetJson("Useds");
    if (auto at = used.find(old); at != used.npos) videos.SetJson("Useds", used.replace(at, old.size(), "\"Speed2XBoost\""));
    Preferences::Hidden().SetBool(marker, true);
}

void MigrateCloudSave::Run() {
    for (auto& step : steps) {
        if (IsGroupMigrated(step.name)) continue;
        step.does();
        SetGroupMigrated(step.name);
    }
    UpdateSomeJsonsData();
}

void MigrateCloudSave::OnCreate() {
    try {
        Run();
    } catch (const std::exception& problem) {
        Log::Error("[MigrateCloudSave] {}", problem.what());
    }
    SetIfSet(boolVariableInstancer, true);
}
