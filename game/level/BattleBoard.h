// TheBattle(): the variables and events that the parts of a battle share.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/level/LevelShared.h"

class ChallengeLevel;
class EnemyController;
class GameSpeed;
struct KV_DropSpawnData;

class BattleBoard : public ConfigAsset {
public:
    // ---- who is there
    Usual<SharedSceneObject> protagonist, finalBoss, crateOnRoad;
    Usual<SceneObjectListVariable> allyUnits;  // helpers that perks bring, not the allies of the formation
    Usual<SharedBool> bossSpawned, hasBrute;   // while a Brute lives, every Undead runs at its speed

    // ---- how the level stands
    Usual<SharedInt> numberOfSlots, currentSlot;  // the waves of the level, which code calls slots; currentSlot counts from 0
    Usual<SharedFloat> levelProgress, timeLeft;   // 0 to 1; seconds, in a level against time
    Usual<SharedFloat> crowdRatio;             // how many enemies wait for each one that attacks
    Usual<SharedBool> missBoss;                // the level was lost after its boss had appeared
    Usual<SharedBool> inTutorial, challengeMode, finalChallenge, onMinigame;
    Usual<SharedBool> stuckGame;               // the hero stands still, while the rest of the battle goes on
    Usual<ChallengePhaseVariable> challengePhase;  // the way to a challenge and back; challengeMode only tells whether this level is one
    Usual<SharedVariable<Ref<ChallengeLevel>>> currentChallenge;
    Usual<AwardVariable> levelAward;
    Usual<SharedEvent<Ref<EnemyController>>> onHitByHero;  // raised before the enemy loses health
    Usual<SharedVoidEvent> onEndSlot, onPlayerDie, onZombieDie, onCommonBossDie, onBossDie, onKilledByHero, onDoorBroke, openCrate, onEndCrate;
    Usual<SharedVoidEvent> challengeWin, challengeLose, completeChallenge, requestFinalChallenge, forceFinishTime, levelExit, levelReopen;
    Usual<LevelEnvironmentEvent> loadLevelEnvironment;
    Usual<SharedVoidEvent> onPreLoadLevelEnvironment;

    // ---- how the hero and his allies fight
    Usual<GameSpeed> battleSpeed;
    Usual<InputModeVariable> inputMode;
    Usual<SharedFloat> heroRunSpeed;           // metres in a second of battle time
    Usual<SharedFloat> heroReach;              // metres from which his weapon hits a target's body: enemies come as near to fight him
    Usual<SharedFloat> heroHealthShare;        // 0 to 1, and 0 only when he is dead
    Usual<SharedBool> playerAttacking, keepRunningAttack, feverActive;
    Usual<SharedBool> alliesSection;           // the page of allies is open, and the battle waits
    Usual<SharedLargeValue> currentDPS;
    Usual<SharedVoidEvent> onBattleTap, onTapDid, onModifyAllies;

    // ---- what it pays
    Usual<EarnConfigEvent> onEarn;
    Usual<SharedEvent<KV_DropSpawnData>> dropMoney;

    // ---- what the player sees of it
    Usual<GameCamerasVariable> liveCamera;
    Usual<GameCamerasEvent> changeCamera;
    Usual<ShakeCameraTypeEvent> shakeCamera;
    Usual<SharedBool> blendingCamera, inBossPresentation, showCounter;
    Usual<SharedBool> stopEndPanel;            // keeps the win and lose panels open
    Usual<SlotCounterEvent> updateCounter;
    Usual<SharedVoidEvent> showTimer, hideCounter, finishEndPanel;
    Usual<SharedBoolEvent> showTapHint;
    Usual<EnemyClassEvent> showNewEnemy, tellAboutEnemy;

    FIELDS(BattleBoard, ConfigAsset, protagonist, finalBoss, crateOnRoad, allyUnits, bossSpawned, hasBrute, numberOfSlots,
           currentSlot, levelProgress, timeLeft, crowdRatio, missBoss, inTutorial, challengeMode, finalChallenge, stuckGame,
           onMinigame, challengePhase, currentChallenge, levelAward, onHitByHero, onEndSlot, onPlayerDie, onZombieDie,
           onCommonBossDie, onBossDie, onKilledByHero, onDoorBroke, openCrate, onEndCrate, challengeWin, challengeLose,
           completeChallenge, requestFinalChallenge, forceFinishTime, levelExit, levelReopen, loadLevelEnvironment,
           onPreLoadLevelEnvironment, battleSpeed, inputMode, heroRunSpeed, heroReach, heroHealthShare, playerAttacking,
           keepRunningAttack, feverActive, alliesSection, currentDPS, onBattleTap, onTapDid, onModifyAllies, onEarn, dropMoney,
           liveCamera, changeCamera, shakeCamera, blendingCamera, inBossPresentation, showCounter, stopEndPanel, updateCounter,
           showTimer, hideCounter, finishEndPanel, showTapHint, showNewEnemy, tellAboutEnemy)
};
const BattleBoard& TheBattle();
