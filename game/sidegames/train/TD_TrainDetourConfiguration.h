// The train defence: its rules, how often it may be played today, and the current run's score. The points of each kill are owed
// to the player at once, even if the game ends: they are paid when the player collects them, or at the next start.
#pragma once
#include "engine/data/Filled.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/progression/Gate.h"
#include "game/core/library/KV_Time.h"

class KV_PoolObject;
class KV_SaveGroup;
class KV_SoundSet;
class Period;
class PerksManagerSO;

class TD_TrainDetourConfiguration : public ConfigAsset {
public:
    Gate opens;
    int freeAccesses = 1, extraAccesses = 1;  // plays per day: free, and for a video
    int maxZombiesSpawned = 100;              // alive at once
    float timeToStartGame = 2, timeShowTutorial = 5;  // seconds
    KV_Time trainDetourDuration{0, 1, 0};
    int pointsPerZombieKilled = 1;
    int minZombiesPerHorde = 1, maxZombiesPerHorde = 5;
    float hordeSpawnCooldown = 5;
    Filled<Ref<KV_PoolObject>> enemiesPool;
    Filled<int> materialsAwardedPerKill;       // materials per point, by the rank of perk crates
    Usual<PerksManagerSO> perks;
    Usual<KV_SaveGroup> save{"TrainSave"};
    Ref<KV_SoundSet> SFX_Highscore;

    KV_ObserverEvent<> OnAccess;         // a play begins
    KV_ObserverEvent<> OnZombieDie;      // after the kill was counted
    KV_ObserverEvent<> OnBeatHighScore;  // once in a run

    // ---- plays
    void UpdateCheck();  // once a second
    bool IsEnable() const { return initialized; }
    bool IsFreeAccess() const { return freeAccessesUsed < freeAccesses; }
    int AmountAccess() const { return freeAccesses + extraAccesses; }
    int LeftAccesses() const { return AmountAccess() - freeAccessesUsed - extraAccessesUsed; }
    TimeSpan LeftTimeCooldown() const;  // until the next day's plays
    void Access();
    void GiveBackAccess();  // after the scene could not be loaded

    // ---- the run
    void ResetPoints();
    void OnKillZombie();
    int Kills() const { return kills; }
    bool BeatHighestScore() const { return beatHighestScore; }
    int HighScore() const;
    double GetTotalRewardAmount() const;
    void CollectReward(Vector3 position);  // position: on the screen, where the reward drops from; {}: without drops

    FIELDS(TD_TrainDetourConfiguration, ConfigAsset, opens, freeAccesses, extraAccesses, maxZombiesSpawned, timeToStartGame, timeShowTutorial,
           trainDetourDuration, pointsPerZombieKilled, minZombiesPerHorde, maxZombiesPerHorde, hordeSpawnCooldown, enemiesPool,
           materialsAwardedPerKill, perks, save, SFX_Highscore)

protected:
    void OnDisable() override;

private:
    void Initialize();
    Period GetDay() const;
    void NewDay();
    void UseExtraAccesses();
    void Begin();
    void Save() const;

    int freeAccessesUsed = 0, extraAccessesUsed = 0;
    int kills = 0, currentPoints = 0;  // currentPoints: not paid yet
    bool beatHighestScore = false, initialized = false;
};
