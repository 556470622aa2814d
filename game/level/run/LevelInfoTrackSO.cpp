#include "game/level/run/LevelInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelManager.h"

REGISTER(LevelInfoTrackSO);

void LevelInfoTrackSO::StartTrack() {
    ResetValues();
    money = GameBoxHelper::GetCurrency(Currency::Money);
    ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    money->EarnedEvent.Register(this, &LevelInfoTrackSO::OnEarnMoney);
    money->SpentEvent.Register(this, &LevelInfoTrackSO::OnSpentMoney);
    ingots->EarnedEvent.Register(this, &LevelInfoTrackSO::OnEarnIngot);
    ingots->SpentEvent.Register(this, &LevelInfoTrackSO::OnSpentIngot);
    TheRun().onGamePause->Register(this, &LevelInfoTrackSO::OnPause);
}

void LevelInfoTrackSO::EndTrack() {
    if (money) {
        money->EarnedEvent.Unregister(this, &LevelInfoTrackSO::OnEarnMoney);
        money->SpentEvent.Unregister(this, &LevelInfoTrackSO::OnSpentMoney);
    }
    if (ingots) {
        ingots->EarnedEvent.Unregister(this, &LevelInfoTrackSO::OnEarnIngot);
        ingots->SpentEvent.Unregister(this, &LevelInfoTrackSO::OnSpentIngot);
    }
    TheRun().onGamePause->Unregister(this, &LevelInfoTrackSO::OnPause);
}

void LevelInfoTrackSO::ResetValues() {
    bossDefeated = false;
    pausesAmount = 0;
    bossHealth = 1;
    moneyEarned = moneySpent = ingotsEarned = ingotsSpent = 0;
}

int LevelInfoTrackSO::WavesCleared() const { return LevelManager::Instance()->CurrentWave(); }
int LevelInfoTrackSO::ZombiesCleared() const { return LevelManager::Instance()->ZombiesKilledInLevel(); }
int LevelInfoTrackSO::ZombiesTotal() const { return LevelManager::Instance()->enemies->TotalZombiesLevel(); }
int LevelInfoTrackSO::WavesTotal() const {
    auto level = LevelManager::Instance()->CurrentLevel();
    return level ? int(level->Slots.size()) : 0;
}

float LevelInfoTrackSO::SurvivorHPRemainPercentage() const { return TheBattle().heroHealthShare->GetValue(); }

float LevelInfoTrackSO::GetHPBossPercentage() {
    if (bossDefeated) return 0;
    Ref<SceneObject> boss = TheBattle().finalBoss->GetValue();
    if (auto* enemy = boss ? boss->Get<EnemyController>() : nullptr) bossHealth = std::clamp(enemy->HealthPercent(), 0.f, 1.f);
    return bossHealth;
}

/// The last wave is fought before the boss comes.
std::string LevelInfoTrackSO::DefeatedBy() const {
    Ref<SceneObject> boss = TheBattle().finalBoss->GetValue();
    return boss && boss->Get<EnemyController>() ? "defeated_by_boss" : "defeated_by_zombies";
}
