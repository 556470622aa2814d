#include "game/level/environment/ReleaseAfterEndGame.h"
#include "engine/data/Registry.h"
#include "game/core/pools/PoolManager.h"

REGISTER(ReleaseAfterEndGame);

void ReleaseAfterEndGame::ReleaseObject() {
    if (PoolManager::Spawned(&GetObject())) PoolManager::ReleaseObject(&GetObject());
}
