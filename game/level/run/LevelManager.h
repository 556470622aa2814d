// Runs one level, once KV_LevelManager has loaded it: lays the road before the hero, sends the waves ("slots") one after the
// other, then the boss, and says when the level is won or lost. The game's state machine drives it by events. Two source
// files: the run, and the spawning.
#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/services/Haptics.h"
#include "game/core/Layers.h"
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"
#include "game/hero/HeroShared.h"
#include "game/level/LevelShared.h"
#include "game/level/run/LevelBossSpawData.h"
#include "game/level/run/LevelConfiguration.h"

class ChallengeConfiguration;
class CrateManager;
class EnemyController;
class EnemyStats;
class EnemyTarget;
class EnvironmentManager;
class GameSpeed;
class InputConfiguration;
class KV_SaveGroup;
class LevelInfoTrackSO;

class LevelManager : public Singleton<LevelManager> {
public:
    // ---- what designers set
    float delayWinOriginal = 1.5f, delayWinGameBigBossOriginal = 2.5f;  // seconds from the boss's death to the win camera
    float timeToPlayWinAudio = 0.3f;
    HapticType vibrationHordeFeedback = HapticType::SoftImpact;
    Needed<::LevelPack> levelPack;
    Needed<SpawnArea> spawnArea;
    Ref<CrateManager> crateManager;
    Needed<EnvironmentManager> environmentManager;
    int loopFromLevel = 1;  // the first entry of the tail that repeats, counted from 0
    LayerMask enemiesLayer = LayerMask::Of(Layer::Enemy);
    Needed<KV_SaveGroup> playerSettingsSave;
    Needed<InputConfiguration> inputConfiguration;
    std::vector<LevelEnemyData> commonEnemies, dogEnemies, bruteEnemies, draglingEnemies, draggerEnemies, swellerEnemies;
    OrderedMap<LevelEnvironment, LevelBossSpawData> bossesData;
    Vector3 startPositionEnvironment{0, 0, -40.38f};
    float minDistance = 50;                            // so far ahead of the hero the road is ready
    float sizePath = 13.46f, sizeEnvironment = 40.38f;

    // ---- what it reads and publishes
    Ref<SharedBool> keepRunningAttack, challengeMode;
    Ref<SharedVariable<Ref<ChallengeConfiguration>>> challengeConfiguration;
    Needed<SharedSceneObject> protagonist, finalBoss;
    Needed<SharedInt> levelIndex;
    Ref<AwardVariable> awardValue;
    Ref<SharedFloat> porcentageCompleted;
    Ref<SharedBool> missBoss;
    Ref<SharedInt> numberOfSlots;
    Ref<SharedFloat> enemyDamageMultiplier;
    Ref<SharedBool> boosSpawned;
    Ref<SharedInt> amountTotalZombiesKilled;
    Ref<SharedBool> forceEnvironment;
    Ref<LevelEnvironmentVariable> environmentForced;
    Ref<SharedBool> dontDestroy, showCounter;
    Ref<SharedFloat> timedGameValue;
    Ref<SharedBool> hasBrute, finalChallenge, stuckGame;
    Needed<GameSpeed> gameSpeed;
    Ref<SharedInt> currentSlotVariable;
    Ref<SharedBool> onMinigame;
    Needed<KV_GameStateVariable> gameState;
    Ref<HeroDataVariable> heroData;  // who cheers when it is won
    Ref<LevelInfoTrackSO> levelInfoTrackSO;

    // ---- what it listens to
    Ref<SharedVoidEvent> onBossDie, onCommonBossDie, onZombieDie, onDoorBroke, onPlayerDie, onBeforeLoad, onLevelStart,
        onLoadLevel, onEndCrate;
    Ref<SharedBoolEvent> setLevelLoop;
    Ref<SharedVoidEvent> forceFinishTime, requestFinalChallenge, completeChallenge;

    // ---- what it says
    Ref<SharedVoidEvent> levelWin, levelLose, challengeWin, challengeLose, endSlot, showTimer, hideCounter;
    Ref<SlotCounterEvent> updateCounter;
    Ref<GameCamerasEvent> changeCamera;
    Ref<EnemyClassEvent> showButtonNewEnemy;
    Ref<SharedVoidEvent> levelExit, levelReopen;

    Ref<LevelConfiguration> CurrentLevel() const { return currentLevel; }
    Ref<LevelConfiguration> GetLevel(int number) const;
    std::string Game_Mode() const;
    int CurrentWave() const { return currentSlot; }
    int ZombiesKilledInLevel() const { return zombiesKilledInLevel; }
    int TotalZombiesLevel() const { return totalZombiesLevel; }

    void SpawnEnemies();                                     // of the current slot
    int SpawnEnemies(EnemyClass, const SpawnEnemiesConfig&);  // how many came
    void SpawnEnemy(EnemyClass, Vector3 position);            // a child: its slot doesn't wait for one more

    FIELDS(LevelManager, Singleton<LevelManager>, delayWinOriginal, delayWinGameBigBossOriginal, timeToPlayWinAudio,
           vibrationHordeFeedback, heroData, levelInfoTrackSO, levelPack, spawnArea,
           crateManager, environmentManager, loopFromLevel, enemiesLayer, playerSettingsSave, inputConfiguration, commonEnemies,
           dogEnemies, bruteEnemies, draglingEnemies, draggerEnemies, swellerEnemies, bossesData, startPositionEnvironment,
           minDistance, sizePath, sizeEnvironment, keepRunningAttack, challengeMode, challengeConfiguration, protagonist,
           finalBoss, levelIndex, awardValue, porcentageCompleted, missBoss, numberOfSlots, enemyDamageMultiplier,
           boosSpawned, amountTotalZombiesKilled, forceEnvironment, environmentForced, dontDestroy, showCounter,
           timedGameValue, hasBrute, finalChallenge, stuckGame, gameSpeed, currentSlotVariable, onMinigame, gameState,
           onBossDie, onCommonBossDie, onZombieDie, onDoorBroke, onPlayerDie, onBeforeLoad, onLevelStart, onLoadLevel,
           onEndCrate, setLevelLoop, forceFinishTime, requestFinalChallenge, completeChallenge, levelWin, levelLose,
           challengeWin, challengeLose, endSlot, showTimer, hideCounter, updateCounter, changeCamera, showButtonNewEnemy,
           levelExit, levelReopen)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
    void OnPause(bool isPaused) override;
    int GetOrder() const override { return -40; }

private:
    // LevelManager.cpp
    void ForgetLevel();
    void OnBeforeLevel();
    void PrepareEnvironment(LevelEnvironment before);
    void OnLoadLevel();
    void OnLevelStart();
    bool DropCrate();
    void OnEndCrate();
    void OnZombieDie();
    void CompleteCurrentSlot();
    void ChangeSlot();
    void SetLoop(bool isOn);
    void StartEnd();
    void OnBossDie();
    void Celebrate(float secondsToCamera);
    void AfterEnd(float seconds, std::function<void()>);
    void LoseGame();
    void FinalChallenge();
    void CompleteChallenge();
    void ChallengeLose();
    void OnDoorBroke() { if (Slot()) RaiseIfSet(endSlot); }
    void ForceFinishTime();
    void ExtendRoad();
    void WeighCrowd();
    void CountTime();

    bool InChallenge() const { return IsOn(challengeMode); }
    const ChallengeConfiguration* Challenge() const;
    const SlotLevel* Slot() const;
    int SlotCount() const { return currentLevel ? int(currentLevel->Slots.size()) : 0; }
    void ShowProgress(int slotsDone);

    // LevelManager_Spawning.cpp
    using Pools = std::vector<Ref<KV_StreamedPoolObject>>;
    const std::vector<LevelEnemyData>& EnemiesOf(EnemyClass) const;
    void ChoosePools();
    Ref<KV_StreamedPoolObject> PickPool(EnemyClass);
    Vector3 PositionToSpawn() const;
    Vector3 FindPlace(EnemyClass) const;
    EnemyController* Take(KV_StreamedPoolObject&, EnemyClass, Vector3 position);
    EnemyController* Make(const Template&, Vector3 position);
    int SpawnCommonBosses(const SlotEnemies&);
    bool SpawnCommonBoss(const Ref<Template>&, int number);
    Task<> SpawnCommonBossLater(Ref<LoadAssetTemplate>, int number);
    void ExpectOneLess();
    Task<> SpawnObstacle(Ref<LoadAssetTemplate>);
    void SpawnBoss();
    bool BeginBoss(SceneObject&);
    void FinishWithoutBoss(const std::string& why);
    bool IsNews(const LevelEnemyData&) const;
    void ShowNewEnemy(EnemyClass);
    void ReleaseEnemies();
    Ref<EnemyStats> ChallengeStats(bool isBoss, bool isChild = false) const;

    Ref<LevelConfiguration> currentLevel;
    LevelEnvironment currentLevelEnvironment = LevelEnvironment::Woods;
    int run = 0;  // counts the levels begun: what arrives late belongs to an earlier one
    int currentSlot = 0, zombiesDied = 0, zombiesInSlot = 0, zombiesKilledInLevel = 0, totalZombiesLevel = 0;
    bool isEnding = false;  // the boss has been called: other deaths no longer clear a slot
    bool haveDrop = false, waitsForCrate = false, inLoop = false, canDestroyFinalBoss = false;

    float lastZPos = 0, lastZPosEnvironment = 0;
    bool spawnedEnv = false;
    std::vector<Vector3> positionsPath;
    int nextIndexPath = 0;

    float delayWinGame = 0;
    float contTimedGame = 0, contTimeFinalChallenge = 0, timerDoCalcMutliplier = 0;
    bool timedGamePlaying = false, inFinalChallenge = false;

    std::vector<Ref<EnemyTarget>> currentHorde, brutes;
    std::vector<Ref<SceneObject>> spawnedCommonBosses;
    std::array<Pools, 19> poolsAvailable;  // by class
    std::vector<EnemyClass> showedEnemiesButton;
};
