// One level as designers write it: where it plays, what it pays, and the waves ("slots") that come.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "game/economy/types.h"
#include "game/level/types.h"

class LoadAssetTemplate;

struct SpawnEnemiesConfig {
    bool IsRandAmountEnemies = false;
    Vector2Int RandAmountEnemies{1, 1};  // both ends are possible
    int AmountEnemies = 1;
    static constexpr Limit limits[] = {{"AmountEnemies", {1, 1000}}};
    FIELDS(SpawnEnemiesConfig, NoBase, IsRandAmountEnemies, RandAmountEnemies, AmountEnemies)
};

struct SlotEnemies {
    OrderedMap<EnemyClass, SpawnEnemiesConfig> CommonEnemies;
    int AmountBosses = 0;
    std::vector<Ref<LoadAssetTemplate>> TemplateBosses;  // one is drawn for each boss
    FIELDS(SlotEnemies, NoBase, CommonEnemies, AmountBosses, TemplateBosses)
    void FindMistakes(Mistakes& mistakes) const {
        if (AmountBosses > 0 && TemplateBosses.empty()) mistakes.Add("AmountBosses", "nobody comes: TemplateBosses is empty");
    }
};

struct SlotLevel {
    ::SlotEnemies SlotEnemies;
    int AfterPath = 1;  // steps of the road (LevelRoad::sizePath) from this slot to the next one
    bool IsObstacle = false;  // no enemies come, but one of SlotEnemies.TemplateBosses, which bars the road
    FIELDS(SlotLevel, NoBase, SlotEnemies, AfterPath, IsObstacle)
};

/// Fixed values for this level, which replace those of an enemy's EnemyStats. Each counts only if its switch is on.
struct NewEnemyConfig {
    bool OverrideHealthEnemy = false;
    float HealthEnemy = 0;
    bool OverrideDamageEnemy = false;
    float DamageEnemy = 0;
    bool OverrideAward = false;
    float AwardEnemy = 0;
    FIELDS(NewEnemyConfig, NoBase, OverrideHealthEnemy, HealthEnemy, OverrideDamageEnemy, DamageEnemy, OverrideAward, AwardEnemy)
};

struct OverrideConfigs {
    bool OverrideCommon = false;
    OrderedMap<EnemyClass, NewEnemyConfig> ZombieConfigs;
    bool OverrideBoss = false;
    NewEnemyConfig BossConfig;

    const NewEnemyConfig* GetNewEnemyConfig(EnemyType type, EnemyClass kind) const {
        if (type == EnemyType::Boss) return OverrideBoss ? &BossConfig : nullptr;
        return OverrideCommon ? ZombieConfigs.Find(kind) : nullptr;
    }
    FIELDS(OverrideConfigs, NoBase, OverrideCommon, ZombieConfigs, OverrideBoss, BossConfig)
};

class LevelConfiguration : public ConfigAsset {
public:
    LevelEnvironment Environment = LevelEnvironment::Woods;
    Award SurvivedAward;
    ::GameMode GameMode = ::GameMode::Standard;
    bool ShowCounter = true;
    float Timer = 40;                // seconds that the player has, if GameMode is Timed
    bool OneEnvironment = false;     // the scenery is only one stretch long
    bool KeepRunningAttack = false;  // the hero runs on while he attacks
    bool IsChallengeLevel = false;   // a mark for designers: no code reads it
    std::vector<SlotLevel> Slots;
    bool OverrideConfigs = false;
    ::OverrideConfigs Configs;

    static constexpr Limit limits[] = {{"Timer", {1, 3600}}};
    void FindMistakes(Mistakes& mistakes) const { if (SurvivedAward.Value < 0) mistakes.Add("SurvivedAward/Value", "is at least 0"); }
    FIELDS(LevelConfiguration, ConfigAsset, Environment, SurvivedAward, GameMode, ShowCounter, Timer, OneEnvironment,
           KeepRunningAttack, IsChallengeLevel, Slots, OverrideConfigs, Configs)
};

class LevelPack : public ConfigAsset {
public:
    std::vector<Ref<LevelConfiguration>> Levels;

    /// `number` counts from 1. Beyond the last level, the end of the list repeats from the index `loopFromLevel` on, which counts from 0.
    Ref<LevelConfiguration> GetLevel(int number, int loopFromLevel) const;

    FIELDS(LevelPack, ConfigAsset, Levels)
};

/// The area in which enemies of a class appear: metres from the spawn point.
struct SpawnConfig {
    EnemyClass Class = EnemyClass::Undead;
    float MinPosX = 0, MaxPosX = 0, MinPosZ = 0, MaxPosZ = 0;
    FIELDS(SpawnConfig, NoBase, Class, MinPosX, MaxPosX, MinPosZ, MaxPosZ)
};
class SpawnArea : public ConfigAsset {
public:
    std::vector<SpawnConfig> SpawnConfigs;
    Vector3 GetRandomPosition(EnemyClass) const;
    FIELDS(SpawnArea, ConfigAsset, SpawnConfigs)
};
