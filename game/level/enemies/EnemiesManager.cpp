#include "game/level/enemies/EnemiesManager.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"

REGISTER(EnemiesManager);

void EnemiesManager::OnCreate() {
    for (auto& stats : enemyStats) stats->Initialize();
    TheRun().beforeLoadingLevel->Register(this, &EnemiesManager::UpdateValues);
}
void EnemiesManager::UpdateValues() {
    for (auto& stats : enemyStats) stats->UpdateValues();
}
