#include "game/level/run/LevelManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "engine/text/Ascii.h"
#include "game/economy/rewards/Worth.h"
#include "game/level/run/LevelInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/economy/crates/CrateManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/run/LevelBosses.h"
#include "game/level/run/LevelClock.h"
#include "game/level/run/LevelEnd.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelRoad.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(LevelManager);

void LevelManager::OnCreate() {
    zombiesKilled->SetValue(playerConfigs->Get("AmountKilled", 0), true);
    TheRun().beforeLoadingLevel->Register(this, &LevelManager::OnBeforeLevel);
    TheRun().afterLoadingLevel->Register(this, &LevelManager::OnLoadLevel);
    TheRun().onLevelStart->Register(this, &LevelManager::OnLevelStart);
    TheBattle().onZombieDie->Register(this, &LevelManager::OnZombieDie);
    TheBattle().onCommonBossDie->Register(this, &LevelManager::OnZombieDie);
    TheBattle().onDoorBroke->Register(this, [this] { if (Slot()) TheBattle().onEndSlot->Raise(); });
    TheBattle().onEndCrate->Register(this, &LevelManager::OnEndCrate);
    setLevelLoop->Register(this, &LevelManager::SetLoop);
}

void LevelManager::OnFirstFrame() { levelRun->StartTrack(); }
void LevelManager::OnDestroy() { levelRun->EndTrack(); }

void LevelManager::OnFrame() {
    road->Extend();
    enemies->WeighCrowd();
    clock->Count();
}

void LevelManager::OnPause(bool isPaused) {
    if (TheRun().IsPlaying()) (isPaused ? TheBattle().levelExit : TheBattle().levelReopen)->Raise();
}

// ---- which level

Ref<LevelConfiguration> LevelManager::GetLevel(int number) const {
    auto challenge = ChallengeLevel::Current();
    return challenge ? challenge->LevelConfiguration : levelPack->GetLevel(number, loopFromLevel.GetValue());
}

std::string LevelManager::Game_Mode() const {
    auto challenge = ChallengeLevel::Current();
    if (!challenge) return TheBattle().onMinigame->GetValue() ? "train_detour" : "normal";
    std::string name = challenge->Name;
    name.erase(0, std::min(name.find_first_not_of(' '), name.size()));
    name.erase(name.find_last_not_of(' ') + 1);
    for (char& letter : name) letter = letter == ' ' ? '_' : Ascii::ToLower(letter);
    return name;
}

const SlotLevel* LevelManager::Slot() const {
    return currentSlot < SlotCount() ? &currentLevel->Slots[currentSlot] : nullptr;
}

// ---- a level begins

/// Removes everything that the level before has left.
void LevelManager::ForgetLevel() {
    end->Reset();
    clock->Reset();
    road->Clear();
    enemies->Clear();
    bosses->Clear();
    inLoop = isEnding = haveDrop = waitsForCrate = false;
    currentSlot = zombiesDied = zombiesInSlot = zombiesKilledInLevel = 0;
    TheBattle().currentSlot->SetValue(0);
    TheBattle().levelProgress->SetValue(0, true);
}

static Award Today(Award award) {
    award.Value = float(Worth::Today(award.Currency, award.Value));
    return award;
}

void LevelManager::OnBeforeLevel() {
    ForgetLevel();
    LevelEnvironment before = road->environmentManager->CurrentLevelEnvironment();
    currentLevel = GetLevel(TheRun().Level());
    TheBattle().numberOfSlots->SetValue(SlotCount() - InChallenge(), true);  // a challenge's last one is its boss
    if (!currentLevel) return;
    TheBattle().keepRunningAttack->SetValue(currentLevel->KeepRunningAttack);
    TheBattle().levelAward->SetValue(Today(currentLevel->SurvivedAward), true);
    enemies->ChoosePools();
    PrepareEnvironment(before);
    road->Begin(currentLevel);
}

LevelEnvironment LevelManager::ChooseEnvironment() {
    if (!forceEnvironment->GetValue()) return currentLevel->Environment;
    forceEnvironment->SetValue(false);
    return environmentForced->GetValue();
}

/// Loads this level's place and bosses, begins to load those of the next level, and unloads those of the last one.
void LevelManager::PrepareEnvironment(LevelEnvironment before) {
    auto& places = *road->environmentManager;
    LevelEnvironment here = ChooseEnvironment();
    bool isElsewhere = !InChallenge() && TheRun().Level() > 1 && before != here;
    if (isElsewhere) {
        places.ResetEnvironment(before);
        bosses->Unload(before);
    }
    places.InitEnvironment(here);
    bosses->Load(here);
    auto next = InChallenge() ? nullptr : GetLevel(TheRun().Level() + 1);
    if (next && next->Environment != here) {
        places.PreloadEnvironment(next->Environment);
        bosses->Load(next->Environment);
    }
}

void LevelManager::OnLoadLevel() {
    if (!Slot() || Slot()->IsObstacle) return;
    haveDrop = crateManager->DropRequired();
    if (crateManager->TutorialMaterialRequired() && DropCrate()) return;
    SpawnEnemies();
}

void LevelManager::OnLevelStart() {
    if (!currentLevel) return;
    clock->Begin(*currentLevel);
    if (currentLevel->GameMode == GameMode::Timed) TheBattle().updateCounter->Raise(Vector2Int(0, SlotCount()));
}

// ---- crates

bool LevelManager::DropCrate() {
    if (currentSlot != 0 || InChallenge()) return false;
    road->GoOn(1);
    haveDrop = false;
    waitsForCrate = crateManager->DropCrate(road->PositionToSpawn());
    road->GoOn(waitsForCrate);
    return waitsForCrate;
}

/// Goes on to the next slot, unless the crate belongs to a level that is over.
void LevelManager::OnEndCrate() {
    if (std::exchange(waitsForCrate, false) && !TheRun().HasLevelEnded()) ChangeSlot();
}

// ---- slots

void LevelManager::SpawnEnemies() {
    const SlotLevel* slot = Slot();
    if (!slot) return;
    enemies->ForgetWave();
    if (slot->IsObstacle) {
        if (auto& obstacles = slot->SlotEnemies.TemplateBosses; !obstacles.empty()) bosses->SpawnObstacle(Random::Pick(obstacles));
        return;
    }
    zombiesInSlot = bosses->SpawnCommonBosses(slot->SlotEnemies);
    zombiesInSlot += enemies->SpawnEnemies(slot->SlotEnemies);
    if (zombiesInSlot > 0) return;
    Log::Error("[LevelManager] Level {} slot {} spawned no enemies. Completing slot to avoid blocking progression.", TheRun().Level(), currentSlot);
    CompleteCurrentSlot();
}

void LevelManager::ExpectOneLess() {
    if (zombiesDied >= --zombiesInSlot) CompleteCurrentSlot();
}

/// Every death counts, also of enemies whom others have called or whom an earlier wave has left. So the next wave may come while some
/// of this one still live.
void LevelManager::OnZombieDie() {
    zombiesKilled->SetValue(zombiesKilled->GetValue() + 1);
    playerConfigs->Set("AmountKilled", zombiesKilled->GetValue());
    ++zombiesDied;
    ++zombiesKilledInLevel;
    enemies->CountBrutes();
    if (Slot() && !Slot()->IsObstacle && !isEnding && !waitsForCrate && zombiesDied >= zombiesInSlot && !IsHeldByBoss()) CompleteCurrentSlot();
}

/// In a challenge a slot isn't over before its boss is dead. The deaths of those whom he calls are counted, too, and would end it earlier.
bool LevelManager::IsHeldByBoss() const { return InChallenge() && bosses->IsAnyLeft(); }

void LevelManager::CompleteCurrentSlot() {
    zombiesDied = 0;
    TheBattle().onEndSlot->Raise();
    GameBoxHelper::StartVibration(vibrationHordeFeedback);
    if (inLoop || !IsLastSlot()) return ChangeSlot();
    if (InChallenge()) return end->CompleteChallenge();
    road->GoOn(3);
    StartEnd();
}

void LevelManager::ShowProgress(int slotsDone) {
    TheBattle().levelProgress->SetValue(inLoop ? 0.95f : float(slotsDone) / float(SlotCount() + 1));
}

void LevelManager::ChangeSlot() {
    if (haveDrop && DropCrate()) return;  // OnEndCrate() calls this again
    road->GoOn(Slot() ? Slot()->AfterPath : 2);
    if (!inLoop) {
        TheBattle().currentSlot->SetValue(++currentSlot);
        if (InChallenge() && currentSlot + 1 == SlotCount()) clock->FinalChallenge();
        if (currentLevel && currentLevel->GameMode == GameMode::Timed) TheBattle().updateCounter->Raise(Vector2Int(currentSlot, SlotCount()));
    }
    if (!Slot()) return;
    if (!Slot()->IsObstacle) ShowProgress(currentSlot);
    SpawnEnemies();
}

/// When the loop ends, all enemies of the present wave have to fall before the next slot comes.
void LevelManager::SetLoop(bool isOn) {
    inLoop = isOn;
    if (isOn || !Slot() || isEnding || zombiesDied < zombiesInSlot) return;
    IsLastSlot() ? CompleteCurrentSlot() : ChangeSlot();
}

void LevelManager::StartEnd() {
    isEnding = true;
    enemies->ForgetWave();
    TheBattle().currentSlot->SetValue(currentSlot + 1);
    bosses->SpawnBoss(road->environmentManager->CurrentLevelEnvironment());
    ShowProgress(currentSlot + 1);
}
