// The road before the hero: lays it and the scenery beside it as he comes nearer, and knows where the next enemies stand.
#pragma once
#include "game/level/LevelShared.h"

class EnvironmentManager;
class LevelConfiguration;

class LevelRoad : public Component {
public:
    inline static const Quaternion towardsHero = TurnFromDegrees({0, 180, 0});  // the turn of everybody who comes

    Needed<EnvironmentManager> environmentManager;
    Vector3 startPositionEnvironment{0, 0, -40.38f};
    float minDistance = 50;                             // so far ahead of the hero the road is ready
    float sizePath = 13.46f, sizeEnvironment = 40.38f;  // a step of the road, and a stretch of scenery

    void Clear();
    void Begin(const Ref<LevelConfiguration>&);
    void Extend();  // every frame
    void GoOn(int steps) { nextIndexPath += steps; }
    Vector3 PositionToSpawn() const;

    FIELDS(LevelRoad, Component, environmentManager, startPositionEnvironment, minDistance, sizePath, sizeEnvironment)

private:
    Ref<LevelConfiguration> level;
    std::vector<Vector3> positionsPath;
    int nextIndexPath = 0;
    float lastZPos = 0, lastZPosEnvironment = 0;
};
