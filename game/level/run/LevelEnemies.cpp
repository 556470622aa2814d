#include "game/level/run/LevelEnemies.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/physics/Physics.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/core/RunBoard.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/kinds/EnemyData.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/run/LevelManager.h"
#include "game/level/run/LevelRoad.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(LevelEnemies);

void LevelEnemies::OnCreate() {
    kinds = Statics<Content>().All<EnemyData>();
    showedEnemiesButton = playerConfigs->Get<std::vector<EnemyClass>>("ShowedEnemiesButton");
}

void LevelEnemies::Clear() {
    currentHorde.clear();
    brutes.clear();
    TheBattle().hasBrute->SetValue(false);
    totalZombiesLevel = 0;
    for (auto* kind : kinds) kind->Pool->RecycleAll();
}

// ---- where from, and where to

void LevelEnemies::ChoosePools() {
    poolsAvailable.clear();
    for (auto* kind : kinds) {
        if (kind->MinLevel > TheRun().Level()) continue;
        kind->Pool->Init();
        poolsAvailable[kind->ComesAs()].push_back(kind->Pool);
    }
}

Ref<KV_StreamedPoolObject> LevelEnemies::PickPool(EnemyClass kind) {
    Pools& pools = poolsAvailable[kind];
    if (!pools.empty()) return Random::Pick(pools);
    Log::Error("[LevelManager] Level {} has no available enemy pool for class {}. Check LevelManager MinLevel/pool configuration.",
               TheRun().Level(), EnumName(kind));
    return nullptr;
}

Vector3 LevelEnemies::FindPlace(EnemyClass kind) const {
    Vector3 place;
    for (int attempt = 0; attempt < 100; ++attempt) {
        place = road->PositionToSpawn() + spawnArea->GetRandomPosition(kind);
        if (!Physics::CheckSphere(place, 0.5f, enemiesLayer)) break;
    }
    return place;
}

EnemyController* LevelEnemies::Take(KV_StreamedPoolObject& pool, EnemyClass kind, Vector3 position) {
    SceneObject* object = pool.Get(position, LevelRoad::towardsHero);
    if (!object) {
        Log::Error("[LevelManager] Level {} pool returned null for enemy class {}.", TheRun().Level(), EnumName(kind));
        return nullptr;
    }
    auto* enemy = object->Get<EnemyController>();
    if (enemy && enemy->Died()) {  // an empty pool gives out one that still lies there: it begins anew
        pool.Recycle(object);
        return Take(pool, kind, position);
    }
    if (enemy) return enemy;
    Log::Error("[LevelManager] Enemy template {} has no EnemyController.", object->name);
    object->SetActive(false);
    return nullptr;
}

// ---- who comes

int LevelEnemies::SpawnEnemies(const SlotEnemies& slot) {
    int count = 0;
    for (auto& [kind, config] : slot.CommonEnemies.entries) {
        count += SpawnEnemies(kind, config);
        ShowNewEnemy(kind);
        for (auto* other : kinds)
            if (other->ComesAs() == kind && IsNews(*other)) ShowNewEnemy(other->Kind);
    }
    return count;
}

int LevelEnemies::SpawnEnemies(EnemyClass kind, const SpawnEnemiesConfig& config) {
    int amount = config.IsRandAmountEnemies ? Random::Range(config.RandAmountEnemies.x, config.RandAmountEnemies.y + 1) : config.AmountEnemies;
    int made = 0;
    for (int i = 0; i < amount; ++i) {
        auto pool = PickPool(kind);
        if (!pool) return made;
        EnemyController* enemy = Take(*pool, kind, FindPlace(kind));
        if (!enemy || Contains(currentHorde, Ref<EnemyTarget>(enemy))) continue;  // an empty pool gives out one that is here already
        if (auto challenge = ChallengeLevel::Current()) enemy->OverrideStats(challenge->GetStats(false));
        Join(*enemy);
        enemy->ComeOutOfFog();
        ++made;
        if (kind != EnemyClass::Brute) continue;
        brutes.emplace_back(enemy);
        TheBattle().hasBrute->SetValue(true);
    }
    return made;
}

void LevelEnemies::SpawnEnemy(EnemyClass kind, Vector3 position) {
    auto pool = PickPool(kind);
    EnemyController* enemy = pool ? Take(*pool, kind, position) : nullptr;
    if (!enemy) return;
    if (auto challenge = ChallengeLevel::Current()) enemy->OverrideStats(challenge->GetStats(false, true));
    Join(*enemy);
    enemy->EmergeEnemy();
}

void LevelEnemies::SpawnBeside(const SceneObject& parent, EnemyClass kind) {
    float angle = Random::Range(0.f, 6.2831853f), reach = 2 * std::sqrt(Random::Range(0.f, 1.f));
    SpawnEnemy(kind, parent.GetPosition() + Vector3(std::cos(angle) * reach, 0, std::sin(angle) * reach));
}

void LevelEnemies::Join(EnemyController& enemy) {
    currentHorde.emplace_back(&enemy);
    ++totalZombiesLevel;
}

/// Whether the kind is still new to the player. One that came many levels ago isn't, even if his saved progress doesn't say that he was told.
bool LevelEnemies::IsNews(const EnemyData& enemy) const {
    int since = TheRun().Level() - enemy.MinLevel;
    return !level->InChallenge() && since >= 0 && since < 12;
}

void LevelEnemies::ShowNewEnemy(EnemyClass kind) {
    if (kind == EnemyClass::Undead || Contains(showedEnemiesButton, kind)) return;
    TheBattle().showNewEnemy->Raise(kind);
    showedEnemiesButton.push_back(kind);
    playerConfigs->Set("ShowedEnemiesButton", showedEnemiesButton);
}

// ---- who is there

void LevelEnemies::CountBrutes() {
    if (brutes.empty()) return;
    std::erase_if(brutes, [](auto& brute) { return !brute || brute->Died(); });
    TheBattle().hasBrute->SetValue(!brutes.empty());
}

void LevelEnemies::WeighCrowd() {
    if (currentHorde.empty()) {
        timerDoCalcMutliplier.MakeDue();
        return TheBattle().crowdRatio->SetValue(1);
    }
    if (!timerDoCalcMutliplier.IsDue(Time::Delta())) return;
    std::erase_if(currentHorde, [](auto& enemy) { return !enemy || enemy->Died(); });
    auto count = [&](EnemyState state) {
        return float(std::ranges::count_if(currentHorde, [=](auto& enemy) { return enemy->CurrentState() == state; }));
    };
    float attacking = count(EnemyState::Attacking);
    TheBattle().crowdRatio->SetValue(attacking > 0 ? std::max(1.f, count(EnemyState::Blocked) / attacking) : 1);
}
