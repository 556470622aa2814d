#include "game/level/enemies/kinds/EnemiesManager.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/level/enemies/kinds/EnemyStats.h"

REGISTER(EnemiesManager);

void EnemiesManager::OnCreate() {
    for (auto* stats : Statics<Content>().All<EnemyStats>()) stats->Initialize();
    TheRun().beforeLoadingLevel->Register(this, &EnemiesManager::UpdateValues);
}
void EnemiesManager::UpdateValues() {
    for (auto* stats : Statics<Content>().All<EnemyStats>()) stats->UpdateValues();
}
