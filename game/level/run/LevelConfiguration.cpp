#include "game/level/run/LevelConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(LevelConfiguration);
REGISTER(LevelPack);
REGISTER(SpawnArea);

Vector3 SpawnArea::GetRandomPosition(EnemyClass kind) const {
    auto area = std::ranges::find(SpawnConfigs, kind, &SpawnConfig::Class);
    if (area == SpawnConfigs.end()) return Vector3(0);
    float x = Random::Range(area->MinPosX, area->MaxPosX), z = Random::Range(area->MinPosZ, area->MaxPosZ);
    return {x, 0, z};
}
