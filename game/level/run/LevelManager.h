// Runs a level that KV_LevelManager has loaded: sends the waves ("slots") one after the other, then the boss. It follows the events of
// TheRun(), which KV_GameManager raises. LevelRoad, LevelEnemies, LevelBosses, LevelClock and LevelEnd are components of the same object,
// and do the parts of this work that their names say.
#pragma once
#include "engine/services/Haptics.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/pools/Singleton.h"
#include "game/level/BattleBoard.h"
#include "game/level/LevelShared.h"
#include "game/level/run/LevelConfiguration.h"

class CrateManager;
class KV_SaveGroup;
class LevelBosses;
class LevelClock;
class LevelEnd;
class LevelEnemies;
class LevelInfoTrackSO;
class LevelRoad;

class LevelManager : public Singleton<LevelManager> {
public:
    Needed<LevelRoad> road;
    Needed<LevelEnemies> enemies;
    Needed<LevelBosses> bosses;
    Needed<LevelClock> clock;
    Needed<LevelEnd> end;
    Usual<::LevelPack> levelPack{"Road"};
    KV_SharedIntReference loopFromLevel = 1;  // beyond the last level the pack repeats from this index on, which counts from 0
    Needed<CrateManager> crateManager;
    HapticType vibrationHordeFeedback = HapticType::SoftImpact;

    Usual<KV_SaveGroup> playerConfigs;
    Usual<LevelInfoTrackSO> levelRun;
    Usual<SharedInt> zombiesKilled;
    Usual<SharedBoolEvent> setLevelLoop;       // raised with true: the present wave comes again and again, until it is raised with false
    Usual<SharedBool> forceEnvironment;        // the next level, and only that, plays in environmentForced
    Usual<LevelEnvironmentVariable> environmentForced;

    Ref<LevelConfiguration> CurrentLevel() const { return currentLevel; }
    Ref<LevelConfiguration> GetLevel(int number) const;
    std::string Game_Mode() const;
    bool InChallenge() const { return TheBattle().challengeMode->GetValue(); }
    int CurrentWave() const { return currentSlot; }
    bool IsLastSlot() const { return currentSlot + 1 >= SlotCount(); }
    int ZombiesKilledInLevel() const { return zombiesKilledInLevel; }
    void ExpectOneLess();  // to be called when an enemy of this wave could not be created: the wave ends without its death

    FIELDS(LevelManager, Singleton<LevelManager>, road, enemies, bosses, clock, end, levelPack, loopFromLevel, crateManager,
           vibrationHordeFeedback, playerConfigs, levelRun, zombiesKilled, setLevelLoop, forceEnvironment, environmentForced)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
    void OnPause(bool isPaused) override;
    int GetOrder() const override { return -40; }

private:
    void ForgetLevel();
    void OnBeforeLevel();
    LevelEnvironment ChooseEnvironment();
    void PrepareEnvironment(LevelEnvironment before);
    void OnLoadLevel();
    void OnLevelStart();

    bool DropCrate();
    void OnEndCrate();
    void SpawnEnemies();
    void OnZombieDie();
    bool IsHeldByBoss() const;
    void CompleteCurrentSlot();
    void ChangeSlot();
    void SetLoop(bool isOn);
    void StartEnd();

    const SlotLevel* Slot() const;
    int SlotCount() const { return currentLevel ? int(currentLevel->Slots.size()) : 0; }
    void ShowProgress(int slotsDone);

    Ref<LevelConfiguration> currentLevel;
    int currentSlot = 0, zombiesDied = 0, zombiesInSlot = 0, zombiesKilledInLevel = 0;
    bool isEnding = false;  // the boss has been called: other deaths no longer clear a slot
    bool haveDrop = false, waitsForCrate = false, inLoop = false;
};
