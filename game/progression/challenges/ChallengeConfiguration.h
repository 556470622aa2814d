// A challenge: a level of its own, with enemies of its own strength.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/progression/types.h"

class EnemyStats;
class LevelConfiguration;

class ChallengeConfiguration : public ConfigAsset {
public:
    std::string Name;
    ChallengeType Type = ChallengeType::BossRush;
    Ref<::LevelConfiguration> LevelConfiguration;
    bool OverrideCommonEnemyStats = false, OverrideBossEnemyStats = false;
    Ref<EnemyStats> CommonEnemyBalancingFirstLevel, CommonEnemyBalancing, BossEnemyBalancingFirstLevel, BossEnemyBalancing;
    int challengeDifficulty = 1;

    FIELDS(ChallengeConfiguration, ConfigAsset, Name, Type, LevelConfiguration, OverrideCommonEnemyStats,
           OverrideBossEnemyStats, CommonEnemyBalancingFirstLevel, CommonEnemyBalancing, BossEnemyBalancingFirstLevel,
           BossEnemyBalancing)
};
