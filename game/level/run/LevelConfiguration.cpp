#include "game/level/run/LevelConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(LevelConfiguration);
REGISTER(LevelPack);
REGISTER(SpawnArea);

Ref<LevelConfiguration> LevelPack::GetLevel(int number, int loopFromLevel) const {
    int count = int(Levels.size()), index = number - 1;
    if (number <= 0 || count == 0) return nullptr;
    if (number > count) {
        int first = std::clamp(loopFromLevel, 0, count - 1);
        index = first + (index - first) % (count - first);
    }
    return Levels[index];
}

Vector3 SpawnArea::GetRandomPosition(EnemyClass kind) const {
    auto area = std::ranges::find(SpawnConfigs, kind, &SpawnConfig::Class);
    if (area == SpawnConfigs.end()) return Vector3(0);
    float x = Random::Range(area->MinPosX, area->MaxPosX), z = Random::Range(area->MinPosZ, area->MaxPosZ);
    return {x, 0, z};
}
