// The steps of MigrateCloudSave: each moves one part of a player's old saves. They throw when something old can't be read.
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

// ---- allies: from loose keys to a group for each AllyType, from both groups to one roster, and saves that name allies by type and tier
void MigrateAllies(AllyType);
void MigrateAllies();
void MigrateWorkersSaves();
void MigrateNewAlliesSystem();
void MigrateNewGachaRecruitments();
/// Today's IndexAlly of an ally that an old roster named by type and tier.
int GetIndex(AllyType, int tier);

// ---- other features
void MigrateChallenges();
void MigrateCampSaves();
void MigrateDailyMissionSaves();
void MigrateExpeditionsSaves();
void MigrateForceUnlocksSaves();
void MigrateStoresSaves();
void MigrateLocksAnySaves();
void MigrateQuestSaves();
void MigrateSeasonPassDay();
void MigrateRewardsVideoSaves();
void MigrateSupplySaves();
void MigrateSubtutorialsSaves();
void MigrateTutorialsSaves();
void MigrateTabsSaves();

}  // namespace Migration
