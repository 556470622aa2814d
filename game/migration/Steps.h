// What each step of the migration brings along. They throw when something old can't be read.
#pragma once
#include "game/allies/types.h"

class KV_SaveGroup;

namespace Migration {

/// Finds a group by the name of its asset.
KV_SaveGroup& GetGroup(std::string_view name);

// ---- the player
void MigrateDailyRewardsSave();
void MigrateUpgradeSaves();
void MigratePlayerConfigsSaves();
void MigrateHeroes();
void MigrateWeaponsSaves();

// ---- his allies: from loose keys to a group for each kind, from those to one roster, and whoever named them in the old way
void MigrateAllies(AllyType);
void MigrateAllies();
void MigrateWorkersSaves();
void MigrateNewAlliesSystem();
void MigrateNewGachaRecruitments();
/// Which ally of today one of the old rosters meant.
int GetIndex(AllyType, int tier);

// ---- all the rest
void MigrateChallenges();
void MigrateCampSaves();
void MigrateDailyMissionSaves();
void MigrateExpeditionsSaves();
void MigrateForceUnlocksSaves();
void MigrateStoresSaves();
void MigrateLocksAnySaves();
void MigrateQuestSaves();
void MigrateRewardsVideoSaves();
void MigrateSupplySaves();
void MigrateSubtutorialsSaves();
void MigrateTutorialsSaves();
void MigrateTabsSaves();

}  // namespace Migration
