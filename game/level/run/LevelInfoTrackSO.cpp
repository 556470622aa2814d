#include "game/level/run/LevelInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "engine/shared/Hear.h"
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
    Listen(true);
}

void LevelInfoTrackSO::EndTrack() { if (money) Listen(false); }

void LevelInfoTrackSO::Listen(bool isOn) {
    Hear(money->EarnedEvent, isOn, this, &LevelInfoTrackSO::OnEarnMoney);
    Hear(money->SpentEvent, isOn, this, &LevelInfoTrackSO::OnSpentMoney);
    Hear(ingots->EarnedEvent, isOn, this, &LevelInfoTrackSO::OnEarnIngot);
    Hear(ingots->SpentEvent, isOn, this, &LevelInfoTrackSO::OnSpentIngot);
    Hear(TheRun().onGamePause, isOn, this, &LevelInfoTrackSO::OnPause);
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

/// The last wave counts as the boss's, even while he is still on his way.
std::string LevelInfoTrackSO::DefeatedBy() const { return WavesCleared() == WavesTotal() - 1 ? "defeated_by_boss" : "defeated_by_zombies"; }
