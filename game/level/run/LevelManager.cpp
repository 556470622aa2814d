#include "game/level/run/LevelManager.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "game/analytics/tracking/LevelInfoTrackSO.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/crates/CrateManager.h"
#include "game/hero/data/HeroData.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/speed/InputConfiguration.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(LevelManager);

void LevelManager::OnCreate() {
    lastZPosEnvironment = startPositionEnvironment.z - sizeEnvironment;
    SetIfSet(amountTotalZombiesKilled, playerSettingsSave->Get("AmountKilled", 0), true);
    showedEnemiesButton = playerSettingsSave->Get<std::vector<EnemyClass>>("ShowedEnemiesButton");

    auto listen = [this](auto& event, auto handler) { if (event) event->Register(this, handler); };
    listen(onBeforeLoad, &LevelManager::OnBeforeLevel);
    listen(onLoadLevel, &LevelManager::OnLoadLevel);
    listen(onLevelStart, &LevelManager::OnLevelStart);
    listen(onZombieDie, &LevelManager::OnZombieDie);
    listen(onCommonBossDie, &LevelManager::OnZombieDie);
    listen(onBossDie, &LevelManager::OnBossDie);
    listen(onPlayerDie, &LevelManager::LoseGame);
    listen(onDoorBroke, &LevelManager::OnDoorBroke);
    listen(onEndCrate, &LevelManager::OnEndCrate);
    listen(setLevelLoop, &LevelManager::SetLoop);
    listen(completeChallenge, &LevelManager::CompleteChallenge);
    listen(forceFinishTime, &LevelManager::ForceFinishTime);
    listen(requestFinalChallenge, &LevelManager::FinalChallenge);
}

void LevelManager::OnFirstFrame() { if (levelInfoTrackSO) levelInfoTrackSO->StartTrack(); }
void LevelManager::OnDestroy() { if (levelInfoTrackSO) levelInfoTrackSO->EndTrack(); }

// ---- which level

const ChallengeConfiguration* LevelManager::Challenge() const {
    return challengeConfiguration ? challengeConfiguration->GetValue().Get() : nullptr;
}

Ref<LevelConfiguration> LevelManager::GetLevel(int number) const {
    if (InChallenge() && Challenge()) return Challenge()->LevelConfiguration;
    return levelPack->GetLevel(number, loopFromLevel);
}

std::string LevelManager::Game_Mode() const {
    if (!InChallenge() || !Challenge()) return IsOn(onMinigame) ? "train_detour" : "normal";
    std::string name = Challenge()->Name;
    name.erase(0, std::min(name.find_first_not_of(' '), name.size()));
    name.erase(name.find_last_not_of(' ') + 1);
    for (char& letter : name) letter = letter == ' ' ? '_' : char(std::tolower(static_cast<unsigned char>(letter)));
    return name;
}

const SlotLevel* LevelManager::Slot() const {
    return currentSlot < SlotCount() ? &currentLevel->Slots[std::size_t(currentSlot)] : nullptr;
}

// ---- a level begins

/// Nothing of the level before is left.
void LevelManager::ForgetLevel() {
    SetIfSet(dontDestroy, false);
    RaiseIfSet(changeCamera, GameCameras::Playing);
    ++run;
    inLoop = spawnedEnv = isEnding = haveDrop = waitsForCrate = inFinalChallenge = false;
    ForceFinishTime();  // it may have been left halfway
    SetIfSet(stuckGame, false);
    positionsPath.clear();
    nextIndexPath = 0;
    environmentManager->ClearProps();
    SetIfSet(boosSpawned, false, true);
    currentHorde.clear(), brutes.clear();
    SetIfSet(missBoss, false);
    SetIfSet(porcentageCompleted, 0.f, true);
    currentSlot = zombiesDied = zombiesInSlot = zombiesKilledInLevel = totalZombiesLevel = 0;
    SetIfSet(currentSlotVariable, 0);
    SetIfSet(hasBrute, false);
    ReleaseEnemies();
    inputConfiguration->SetSpeedOne(false);
    lastZPosEnvironment = startPositionEnvironment.z - sizeEnvironment;
}

void LevelManager::OnBeforeLevel() {
    ForgetLevel();
    LevelEnvironment before = environmentManager->CurrentLevelEnvironment();
    currentLevel = GetLevel(levelIndex->GetValue());
    SetIfSet(numberOfSlots, SlotCount() - InChallenge(), true);  // a challenge's last one is its boss
    if (!currentLevel) return;
    SetIfSet(keepRunningAttack, currentLevel->KeepRunningAttack);
    SetIfSet(awardValue, currentLevel->SurvivedAward, true);
    ChoosePools();
    PrepareEnvironment(before);
    lastZPos = sizePath * float(currentLevel->Slots.empty() ? 1 : currentLevel->Slots[0].AfterPath);
    ExtendRoad();
}

/// This level's place and bosses now, those of the next level soon, and the last one's no longer.
void LevelManager::PrepareEnvironment(LevelEnvironment before) {
    currentLevelEnvironment = currentLevel->Environment;
    if (IsOn(forceEnvironment)) {
        currentLevelEnvironment = environmentForced->GetValue();
        forceEnvironment->SetValue(false);
    }
    bool isElsewhere = !InChallenge() && levelIndex->GetValue() > 1 && before != currentLevelEnvironment;
    if (isElsewhere) environmentManager->ResetEnvironment(before);
    environmentManager->InitEnvironment(currentLevelEnvironment);

    if (auto* bosses = bossesData.Find(before); isElsewhere && bosses) bosses->Unload();
    if (auto* bosses = bossesData.Find(currentLevelEnvironment)) bosses->Init();
    auto next = InChallenge() ? nullptr : GetLevel(levelIndex->GetValue() + 1);
    if (!next || next->Environment == currentLevelEnvironment) return;
    environmentManager->PreloadEnvironment(next->Environment);
    if (auto* bosses = bossesData.Find(next->Environment)) bosses->Init();
}

bool LevelManager::DropCrate() {
    if (currentSlot != 0 || InChallenge()) return false;
    ++nextIndexPath;
    haveDrop = false;
    waitsForCrate = crateManager->DropCrate(PositionToSpawn());
    nextIndexPath += waitsForCrate;
    return waitsForCrate;
}

/// One that was opened in a level that is over changes nothing in this one.
void LevelManager::OnEndCrate() {
    if (std::exchange(waitsForCrate, false) && gameState->GetValue() != KV_GameState::GameOver) ChangeSlot();
}

void LevelManager::OnLoadLevel() {
    if (!Slot() || Slot()->IsObstacle) return;
    haveDrop = crateManager && crateManager->DropRequired();
    if (crateManager && crateManager->TutorialMaterialRequired() && DropCrate()) return;
    SpawnEnemies();
}

void LevelManager::OnLevelStart() {
    SetIfSet(finalChallenge, false);
    if (!currentLevel || currentLevel->GameMode != GameMode::Timed) return;
    SetIfSet(showCounter, currentLevel->ShowCounter);
    SetIfSet(timedGameValue, currentLevel->Timer);
    contTimedGame = 0;
    timedGamePlaying = true;
    RaiseIfSet(showTimer);
    RaiseIfSet(updateCounter, Vector2Int(0, SlotCount()));
}

// ---- slots

void LevelManager::OnZombieDie() {
    if (amountTotalZombiesKilled) {
        amountTotalZombiesKilled->SetValue(amountTotalZombiesKilled->GetValue() + 1);
        playerSettingsSave->Set("AmountKilled", amountTotalZombiesKilled->GetValue());
    }
    ++zombiesDied, ++zombiesKilledInLevel;
    if (!brutes.empty()) {
        std::erase_if(brutes, [](auto& brute) { return !brute || brute->Died(); });
        SetIfSet(hasBrute, !brutes.empty());
    }
    if (Slot() && !isEnding && !waitsForCrate && zombiesDied >= zombiesInSlot) CompleteCurrentSlot();
}

void LevelManager::CompleteCurrentSlot() {
    zombiesDied = 0;
    RaiseIfSet(endSlot);
    GameBoxHelper::StartVibration(vibrationHordeFeedback);
    if (inLoop || currentSlot + 1 < SlotCount()) return ChangeSlot();
    if (InChallenge()) return CompleteChallenge();
    nextIndexPath += 3;
    StartEnd();
}

void LevelManager::ShowProgress(int slotsDone) {
    SetIfSet(porcentageCompleted, inLoop ? 0.95f : float(slotsDone) / float(SlotCount() + 1));
}

void LevelManager::ChangeSlot() {
    if (haveDrop && DropCrate()) return;  // the crate's end comes here again
    nextIndexPath += Slot() ? Slot()->AfterPath : 2;
    if (!inLoop) {
        ++currentSlot;
        SetIfSet(currentSlotVariable, currentSlot);
        if (InChallenge() && currentSlot + 1 == SlotCount()) FinalChallenge();
        if (currentLevel && currentLevel->GameMode == GameMode::Timed) RaiseIfSet(updateCounter, Vector2Int(currentSlot, SlotCount()));
    }
    if (!Slot()) return;
    if (!Slot()->IsObstacle) ShowProgress(currentSlot);
    SpawnEnemies();
}

void LevelManager::SetLoop(bool isOn) {
    inLoop = isOn;
    if (isOn || !Slot() || isEnding || (zombiesInSlot > 0 && zombiesDied < zombiesInSlot)) return;
    CompleteCurrentSlot();
}

void LevelManager::StartEnd() {
    isEnding = true;
    currentHorde.clear();
    SetIfSet(currentSlotVariable, currentSlot + 1);
    SpawnBoss();
    ShowProgress(currentSlot + 1);
}

// ---- won and lost

/// Unless the next level has begun before.
void LevelManager::AfterEnd(float seconds, std::function<void()> act) {
    After(this, seconds, Clock::Real, [this, act = std::move(act), ended = run] { if (run == ended) act(); });
}

void LevelManager::Celebrate(float secondsToCamera) {
    AfterEnd(secondsToCamera, [this] { RaiseIfSet(changeCamera, GameCameras::Win); });
    AfterEnd(timeToPlayWinAudio, [this] {
        if (Ref<HeroData> hero = heroData ? heroData->GetValue() : nullptr) KV_AudioHelper::Play(hero->SFX_Win);
    });
}

void LevelManager::OnBossDie() {
    if (levelInfoTrackSO) levelInfoTrackSO->MarkBossDefeated();
    inputConfiguration->SetSpeedOne(true);
    delayWinGame = levelIndex->GetValue() % 5 == 0 ? delayWinGameBigBossOriginal : delayWinOriginal;
    SetIfSet(dontDestroy, true);
    Celebrate(delayWinGame);
    ForceFinishTime();
    SetIfSet(missBoss, false);
    RaiseIfSet(endSlot);
    RaiseIfSet(levelWin);
    canDestroyFinalBoss = true;
}

void LevelManager::LoseGame() {
    ForceFinishTime();
    if (IsOn(boosSpawned)) SetIfSet(missBoss, true);
    if (InChallenge()) return ChallengeLose();
    canDestroyFinalBoss = true;
    RaiseIfSet(levelLose);
}

void LevelManager::ForceFinishTime() {
    timedGamePlaying = false;
    RaiseIfSet(hideCounter);
}

// ---- challenges

void LevelManager::FinalChallenge() {
    SetIfSet(stuckGame, true);
    SetIfSet(finalChallenge, true);
    contTimeFinalChallenge = 0;
    inFinalChallenge = true;
}

/// Of a level on the road it is the vault's end.
void LevelManager::CompleteChallenge() {
    if (!InChallenge()) return OnBossDie();
    bool isBank = Challenge() && Challenge()->Type == ChallengeType::BankStorm;
    if (!isBank) SetIfSet(dontDestroy, true);
    Celebrate(isBank ? 0 : delayWinGame);
    ForceFinishTime();
    SetIfSet(missBoss, false);
    inputConfiguration->SetSpeedOne(true);
    canDestroyFinalBoss = !isBank;
    RaiseIfSet(challengeWin);
    SetIfSet(challengeMode, false);
}

void LevelManager::ChallengeLose() {
    inputConfiguration->SetSpeedOne(true);
    RaiseIfSet(changeCamera, GameCameras::Dead);
    canDestroyFinalBoss = !Challenge() || Challenge()->Type != ChallengeType::BankStorm;
    RaiseIfSet(challengeLose);
    SetIfSet(challengeMode, false);
}

// ---- every frame

void LevelManager::OnFrame() {
    ExtendRoad();
    WeighCrowd();
    CountTime();
}

void LevelManager::ExtendRoad() {
    if (!currentLevel || !protagonist->GetValue()) return;
    float hero = protagonist->GetValue()->GetPosition().z;
    if (lastZPos - hero < minDistance) positionsPath.emplace_back(0, 0, lastZPos += sizePath);
    if (spawnedEnv && currentLevel->OneEnvironment) return;
    if (lastZPosEnvironment - hero >= minDistance) return;
    environmentManager->SpanwRandomProp(currentLevelEnvironment, {0, 0, lastZPosEnvironment + sizeEnvironment});
    spawnedEnv = true;
    lastZPosEnvironment += sizeEnvironment;
}

/// How many wait for each one that attacks.
void LevelManager::WeighCrowd() {
    if (currentHorde.empty()) {
        timerDoCalcMutliplier = 0.2f;
        return SetIfSet(enemyDamageMultiplier, 1.f);
    }
    timerDoCalcMutliplier += Time::Delta();
    if (timerDoCalcMutliplier <= 0.2f) return;
    timerDoCalcMutliplier = 0;
    std::erase_if(currentHorde, [](auto& enemy) { return !enemy || enemy->Died(); });
    auto count = [&](EnemyState state) {
        return float(std::ranges::count_if(currentHorde, [=](auto& enemy) { return enemy->CurrentState() == state; }));
    };
    float attacking = count(EnemyState::Attacking);
    SetIfSet(enemyDamageMultiplier, attacking > 0 ? std::max(1.f, count(EnemyState::Blocked) / attacking) : 1.f);
}

void LevelManager::CountTime() {
    if (timedGamePlaying && gameState->GetValue() == KV_GameState::Playing) {
        contTimedGame += Time::Delta();
        SetIfSet(timedGameValue, std::max(0.f, currentLevel->Timer - contTimedGame));
        if (contTimedGame >= currentLevel->Timer) LoseGame();
    }
    if (!inFinalChallenge) return;
    contTimeFinalChallenge += BattleDelta(gameSpeed);
    if (contTimeFinalChallenge < 3) return;
    inFinalChallenge = false;
    SetIfSet(stuckGame, false);
}

void LevelManager::OnPause(bool isPaused) {
    if (gameState->GetValue() == KV_GameState::Playing) RaiseIfSet(isPaused ? levelExit : levelReopen);
}
