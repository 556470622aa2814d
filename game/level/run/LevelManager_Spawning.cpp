#include "engine/object/Contains.h"
#include "engine/physics/Physics.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/level/bank/BankController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/run/LevelManager.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

static const Quaternion towardsHero = TurnFromDegrees({0, 180, 0});

// ---- where from, and where to

const std::vector<LevelEnemyData>& LevelManager::EnemiesOf(EnemyClass kind) const {
    static const std::vector<LevelEnemyData> none;
    const std::vector<LevelEnemyData>* byClass[] = {&draggerEnemies, &swellerEnemies, &commonEnemies, &bruteEnemies, &dogEnemies, &draglingEnemies};
    return std::size_t(kind) < std::size(byClass) ? *byClass[int(kind)] : none;
}

void LevelManager::ChoosePools() {
    for (int kind = 0; kind < int(poolsAvailable.size()); ++kind) {
        poolsAvailable[std::size_t(kind)].clear();
        for (auto& [pool, minLevel, _] : EnemiesOf(EnemyClass(kind)))
            if (pool && minLevel <= levelIndex->GetValue()) {
                pool->Init();
                poolsAvailable[std::size_t(kind)].push_back(pool);
            }
    }
}

Ref<KV_StreamedPoolObject> LevelManager::PickPool(EnemyClass kind) {
    Pools& pools = poolsAvailable[std::size_t(kind)];
    if (!pools.empty()) return Random::Pick(pools);
    Log::Error("[LevelManager] Level {} has no available enemy pool for class {}. Check LevelManager MinLevel/pool configuration.",
               levelIndex->GetValue(), EnumName(kind));
    return nullptr;
}

Vector3 LevelManager::PositionToSpawn() const {
    if (!positionsPath.empty()) return positionsPath[std::size_t(std::min(nextIndexPath, int(positionsPath.size()) - 1))];
    return {0, 0, sizePath * float(SlotCount() > 0 ? currentLevel->Slots[0].AfterPath : 1)};
}

Vector3 LevelManager::FindPlace(EnemyClass kind) const {
    Vector3 place;
    for (int attempt = 0; attempt < 100; ++attempt) {
        place = PositionToSpawn() + spawnArea->GetRandomPosition(kind);
        if (!Physics::CheckSphere(place, 0.5f, enemiesLayer)) break;
    }
    return place;
}

// ---- one enemy

EnemyController* LevelManager::Take(KV_StreamedPoolObject& pool, EnemyClass kind, Vector3 position) {
    SceneObject* object = pool.Get(position, towardsHero);
    if (!object) {
        Log::Error("[LevelManager] Level {} pool returned null for enemy class {}.", levelIndex->GetValue(), EnumName(kind));
        return nullptr;
    }
    auto* enemy = object->Get<EnemyController>();
    if (enemy) return enemy;
    Log::Error("[LevelManager] Enemy template {} has no EnemyController.", object->name);
    object->SetActive(false);
    return nullptr;
}

Ref<EnemyStats> LevelManager::ChallengeStats(bool isBoss, bool isChild) const {
    const ChallengeConfiguration* challenge = InChallenge() ? Challenge() : nullptr;
    if (!challenge || !(isBoss ? challenge->OverrideBossEnemyStats() : challenge->OverrideCommonEnemyStats())) return nullptr;
    auto& first = isBoss ? challenge->BossEnemyBalancingFirstLevel : challenge->CommonEnemyBalancingFirstLevel;
    if (!isChild && challenge->ChallengeDifficulty() == 1 && first) return first;
    return isBoss ? challenge->BossEnemyBalancing : challenge->CommonEnemyBalancing;
}

void LevelManager::SpawnEnemy(EnemyClass kind, Vector3 position) {
    auto pool = PickPool(kind);
    EnemyController* enemy = pool ? Take(*pool, kind, position) : nullptr;
    if (!enemy) return;
    if (auto stats = ChallengeStats(false, true)) enemy->OverrideStats(stats);
    enemy->ResetEnemy();
    currentHorde.emplace_back(enemy);
    enemy->EmergeEnemy();
    ++totalZombiesLevel;
}

// ---- a slot

int LevelManager::SpawnEnemies(EnemyClass kind, const SpawnEnemiesConfig& config) {
    int amount = config.IsRandAmountEnemies ? Random::Range(config.RandAmountEnemies.x, config.RandAmountEnemies.y + 1) : config.AmountEnemies;
    int made = 0;
    for (int i = 0; i < amount; ++i) {
        auto pool = PickPool(kind);
        if (!pool) return made;
        EnemyController* enemy = Take(*pool, kind, FindPlace(kind));
        if (!enemy || Contains(currentHorde, Ref<EnemyTarget>(enemy))) continue;  // an empty pool gives who is here already
        if (auto stats = ChallengeStats(false)) enemy->OverrideStats(stats);
        enemy->ResetEnemy();
        currentHorde.emplace_back(enemy);
        ++made;
        if (kind != EnemyClass::Brute) continue;
        brutes.emplace_back(enemy);
        SetIfSet(hasBrute, true);
    }
    return made;
}

void LevelManager::SpawnEnemies() {
    const SlotLevel* slot = Slot();
    if (!slot) return;
    currentHorde.clear();
    if (slot->IsObstacle) {
        if (auto& obstacles = slot->SlotEnemies.TemplateBosses; !obstacles.empty()) SpawnObstacle(Random::Pick(obstacles));
        return;
    }
    int count = SpawnCommonBosses(slot->SlotEnemies);
    for (auto& [kind, config] : slot->SlotEnemies.CommonEnemies.entries) {
        count += SpawnEnemies(kind, config);
        ShowNewEnemy(kind);
        for (auto& later : EnemiesOf(kind))
            if (IsNews(later)) ShowNewEnemy(later.Notice);
    }
    totalZombiesLevel += count;
    zombiesInSlot = count;
    if (count > 0) return;
    Log::Error("[LevelManager] Level {} slot {} spawned no enemies. Completing slot to avoid blocking progression.", levelIndex->GetValue(), currentSlot);
    CompleteCurrentSlot();
}

/// A door in the way, which is a part of the place or among the slot's bosses. Nobody's death clears such a slot.
Task<> LevelManager::SpawnObstacle(Ref<LoadAssetTemplate> obstacle) {
    Ref<LevelManager> self = this;
    int wanted = run;
    bool isLoaded = co_await obstacle->LoadAsync();
    if (!self || run != wanted) co_return;
    if (isLoaded) BeginBoss(obstacle->Template()->Instantiate(PositionToSpawn(), towardsHero));
    else FinishWithoutBoss(fmt::format("could not load {}", obstacle->name));
}

/// Whoever comes back with old progress has long known the others.
bool LevelManager::IsNews(const LevelEnemyData& enemy) const {
    int since = levelIndex->GetValue() - enemy.MinLevel;
    return !InChallenge() && since >= 0 && since < 12;
}

void LevelManager::ShowNewEnemy(EnemyClass kind) {
    if (kind == EnemyClass::Undead || std::ranges::count(showedEnemiesButton, kind)) return;
    RaiseIfSet(showButtonNewEnemy, kind);
    showedEnemiesButton.push_back(kind);
    playerSettingsSave->Set("ShowedEnemiesButton", showedEnemiesButton);
}

// ---- bosses

EnemyController* LevelManager::Make(const Template& boss, Vector3 position) {
    SceneObject& object = boss.Instantiate(position, towardsHero);
    if (auto* enemy = object.Get<EnemyController>()) return enemy;
    Destroy(object);
    return nullptr;
}

/// Those that are still on their way count from the start.
int LevelManager::SpawnCommonBosses(const SlotEnemies& slot) {
    int count = 0;
    if (slot.AmountBosses > 0 && slot.TemplateBosses.empty())
        Log::Error("[LevelManager] Level {} slot {} requests {} common bosses, but no boss template is configured.", levelIndex->GetValue(), currentSlot, slot.AmountBosses);
    for (int i = 0; i < slot.AmountBosses && !slot.TemplateBosses.empty(); ++i) {
        Ref<LoadAssetTemplate> boss = Random::Pick(slot.TemplateBosses);
        if (!boss) {
            Log::Error("[LevelManager] Level {} slot {} selected a null common boss asset.", levelIndex->GetValue(), currentSlot);
            continue;
        }
        if (!boss->Loaded()) SpawnCommonBossLater(boss, i), ++count;
        else count += SpawnCommonBoss(boss->Template(), i);
    }
    return count;
}

/// Several come side by side, three in a row.
static Vector3 PlaceOfCommonBoss(int number) {
    static constexpr float aside[] = {0, 2.2f, -2.2f};
    return {aside[number % 3], 0, 6 + 3 * float(number / 3)};
}

Task<> LevelManager::SpawnCommonBossLater(Ref<LoadAssetTemplate> boss, int number) {
    Ref<LevelManager> self = this;
    int wantedRun = run, wantedSlot = currentSlot;
    bool isLoaded = co_await boss->LoadAsync();
    co_await NextFrame{};  // until the slot has counted whom it waits for
    if (!self || run != wantedRun || currentSlot != wantedSlot || isEnding) co_return;
    if (!isLoaded || !SpawnCommonBoss(boss->Template(), number)) ExpectOneLess();
}

/// Who will never come can't be waited for.
void LevelManager::ExpectOneLess() {
    if (zombiesDied >= --zombiesInSlot) CompleteCurrentSlot();
}

bool LevelManager::SpawnCommonBoss(const Ref<Template>& boss, int number) {
    EnemyController* enemy = boss ? Make(*boss, PositionToSpawn() + PlaceOfCommonBoss(number)) : nullptr;
    if (!enemy) {
        Log::Error("[LevelManager] Common boss template {} has no EnemyController.", boss ? boss->name : "none");
        return false;
    }
    spawnedCommonBosses.emplace_back(&enemy->GetObject());
    if (auto stats = ChallengeStats(true)) enemy->OverrideStats(stats);
    enemy->ResetEnemy();
    currentHorde.emplace_back(enemy);
    if (!InChallenge() || currentSlot + 1 < SlotCount()) return true;
    finalBoss->SetValue(&enemy->GetObject(), true);
    enemy->Presetation();
    return true;
}

void LevelManager::FinishWithoutBoss(const std::string& why) {
    Log::Error("[LevelManager] Level {} {}. Finishing level to avoid blocking progression.", levelIndex->GetValue(), why);
    OnBossDie();
}

void LevelManager::SpawnBoss() {
    LevelEnvironment place = environmentManager->CurrentLevelEnvironment();
    auto* bosses = bossesData.Find(place);
    if (!bosses) return FinishWithoutBoss(fmt::format("has no boss data configured for environment {}", EnumName(place)));
    if (!bosses->IsLoaded())
        return bosses->Init([self = Ref<LevelManager>(this), wanted = run] {
            if (self && self->run == wanted) self->SpawnBoss();
        });
    Ref<Template> boss = bosses->GetRandomBoss(levelIndex->GetValue());
    if (!boss) return FinishWithoutBoss(fmt::format("could not resolve a boss template for environment {}", EnumName(place)));
    if (!BeginBoss(boss->Instantiate(PositionToSpawn(), towardsHero))) return FinishWithoutBoss("has a boss template without an EnemyController");
    SetIfSet(boosSpawned, true, true);
}

/// A bank has its vault for a boss: it faces away from its inside, announces itself, and the level is won behind its door.
bool LevelManager::BeginBoss(SceneObject& boss) {
    if (auto* vault = boss.Get<BankController>()) {
        boss.SetTurn(Quaternion(1, 0, 0, 0));
        spawnedCommonBosses.emplace_back(&boss);
        vault->FinalChallenge();
        return true;
    }
    auto* enemy = boss.Get<EnemyController>();
    if (!enemy) return Destroy(boss), false;
    enemy->ResetEnemy();
    enemy->Presetation();
    finalBoss->SetValue(&boss, true);
    canDestroyFinalBoss = true;  // also when the level is left before he falls
    return true;
}

void LevelManager::ReleaseEnemies() {
    for (int kind = 0; kind < int(poolsAvailable.size()); ++kind)
        for (auto& [pool, minLevel, _] : EnemiesOf(EnemyClass(kind)))
            if (pool) pool->RecycleAll();
    for (auto& boss : std::exchange(spawnedCommonBosses, {}))
        if (boss) Destroy(*boss);
    if (Ref<SceneObject> boss = finalBoss->GetValue(); boss && std::exchange(canDestroyFinalBoss, false)) Destroy(*boss);
}
