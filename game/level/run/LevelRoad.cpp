#include "game/level/run/LevelRoad.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/run/LevelConfiguration.h"

REGISTER(LevelRoad);

void LevelRoad::Clear() {
    level = nullptr;
    positionsPath.clear();
    nextIndexPath = 0;
    lastZPosEnvironment = startPositionEnvironment.z - sizeEnvironment;
    environmentManager->ClearProps();
}

void LevelRoad::Begin(const Ref<LevelConfiguration>& next) {
    level = next;
    lastZPos = sizePath * float(level->Slots.empty() ? 1 : level->Slots[0].AfterPath);
    Extend();
}

void LevelRoad::Extend() {
    if (!level || !TheBattle().protagonist->GetValue()) return;
    float hero = TheBattle().protagonist->GetValue()->GetPosition().z;
    if (lastZPos - hero < minDistance) positionsPath.emplace_back(0, 0, lastZPos += sizePath);
    if (lastZPosEnvironment - hero >= minDistance || (level->OneEnvironment && lastZPosEnvironment >= startPositionEnvironment.z)) return;
    environmentManager->SpawnRandomProp(environmentManager->CurrentLevelEnvironment(), {0, 0, lastZPosEnvironment + sizeEnvironment});
    lastZPosEnvironment += sizeEnvironment;
}

Vector3 LevelRoad::PositionToSpawn() const {
    if (positionsPath.empty()) return {0, 0, lastZPos};
    return positionsPath[std::min(nextIndexPath, int(positionsPath.size()) - 1)];
}
