// Quests, challenges, missions and the season pass: their kinds and states.
#pragma once
#include "engine/data/Fields.h"
#include <string>

enum class QuestType {
    Upgrade, Ally, Kill, Level, Open, Weapon, DPS, Spend, Tap, Challenge, HeroTraining, UpgradeRarityWeapons, CampLevel,
    Expeditions, UpgradeBuilding, Recruit, OpenCrate, UpgradePerks
};
NAMES(QuestType, Upgrade, Ally, Kill, Level, Open, Weapon, DPS, Spend, Tap, Challenge, HeroTraining, UpgradeRarityWeapons,
      CampLevel, Expeditions, UpgradeBuilding, Recruit, OpenCrate, UpgradePerks)

/// The current quest as a screen shows it.
struct UpdateQuestProgress {
    std::string QuestNumber;
    bool Completed = false;
    bool LastCollected = false;  // the whole chain is done
    std::string Description;
    std::string Progress;  // "12/15"
    float Share = 0;       // the same, 0 to 1
    std::string RewardText;
    int QuestInt = 0;       // counts from 1
    bool NewQuest = false;  // it became the current one just now
};

enum class ChallengeType { BossRush, BankStorm, CampLiberation };
NAMES(ChallengeType, BossRush, BankStorm, CampLiberation)

enum class KV_MissionType { Easy, Hard, Custom };
NAMES(KV_MissionType, Easy, Hard, Custom)

/// Completed: the goal is reached, and the reward not yet claimed.
enum class KV_MissionStatus { InProgress, Completed, Claimed };
NAMES(KV_MissionStatus, InProgress, Completed, Claimed)

// The season pass
enum class SP_MissionType { Free, Premium };
NAMES(SP_MissionType, Free, Premium)

enum class SP_MissionRequirement {
    RecruitAllies, MergeAllies, KillBosses, OpenSupplies, OpenTimedSupplies, KillZombies, WatchAds
};
NAMES(SP_MissionRequirement, RecruitAllies, MergeAllies, KillBosses, OpenSupplies, OpenTimedSupplies, KillZombies, WatchAds)

enum class SP_MissionState { Available, Ready, Claimed };
NAMES(SP_MissionState, Available, Ready, Claimed)

/// A card of the resilience rewards.
enum class RR_StepState { Claimed, Unlocking, Ready, Idle };
NAMES(RR_StepState, Claimed, Unlocking, Ready, Idle)
