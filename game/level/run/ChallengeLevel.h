// What a battle knows of a challenge: where it is fought, against whom and how hard. What the player needs to enter it, and what it pays,
// is in ChallengeConfiguration, game/progression/challenges/.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/progression/types.h"

class EnemyStatConfigurationData;
class EnemyStats;
class LevelConfiguration;

class ChallengeLevel : public ConfigAsset {
public:
    std::string Name;  // part of stored keys: never change it
    ChallengeType Type = ChallengeType::BossRush;
    LocalizedString NameLocalized;
    Ref<::LevelConfiguration> LevelConfiguration;

    // The strength of the enemies. Each of these may be null: then they are as strong as on the road.
    Ref<EnemyStats> CommonEnemyBalancingFirstLevel, CommonEnemyBalancing, BossEnemyBalancingFirstLevel, BossEnemyBalancing;
    Ref<EnemyStatConfigurationData> ObstacleBalancing;  // the health of a vault's door

    static Ref<ChallengeLevel> Current();  // null on the road

    Ref<EnemyStats> GetStats(bool isBoss, bool isChild = false) const;  // null if such an enemy is as strong as on the road
    void InitializeStats() const;  // for the chosen difficulty
    int ChallengeDifficulty() const { return challengeDifficulty; }
    int MaxChallengeDifficultyBeforePlay() const { return maxChallengeDifficultyBeforePlay; }
    std::string GetTitle() const;  // with its difficulty

    FIELDS(ChallengeLevel, ConfigAsset, Name, Type, NameLocalized, LevelConfiguration, CommonEnemyBalancingFirstLevel, CommonEnemyBalancing,
           BossEnemyBalancingFirstLevel, BossEnemyBalancing, ObstacleBalancing)

protected:
    int challengeDifficulty = 1;
    int maxChallengeDifficultyBeforePlay = 1;
};
