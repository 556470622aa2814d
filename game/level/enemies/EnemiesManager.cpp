#include "game/level/enemies/EnemiesManager.h"
#include "engine/data/Registry.h"

REGISTER(EnemiesManager);

void EnemiesManager::OnCreate() {
    for (auto& stats : enemyStats) stats->Initialize();
    if (onLevelChange) onLevelChange->Register(this, &EnemiesManager::UpdateValues);
}
void EnemiesManager::UpdateValues() {
    for (auto& stats : enemyStats) stats->UpdateValues();
}
