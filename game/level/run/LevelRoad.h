// Lays the road in front of the hero, and the scenery beside it, as he comes nearer. It also says where the next enemies appear.
#pragma once
#include "game/level/LevelShared.h"

class EnvironmentManager;
class LevelConfiguration;

class LevelRoad : public Component {
public:
    inline static const Quaternion towardsHero = TurnFromDegrees({0, 180, 0});  // how enemies are turned when they appear

    Needed<EnvironmentManager> environmentManager;
    Vector3 startPositionEnvironment{0, 0, -40.38f};
    float minDistance = 50;                             // metres of road that are always laid in front of the hero
    float sizePath = 13.46f, sizeEnvironment = 40.38f;  // a step of the road, and a stretch of scenery

    void Clear();
    void Begin(const Ref<LevelConfiguration>&);
    void Extend();  // to be called in every frame
    void GoOn(int steps) { nextIndexPath += steps; }  // moves the place where enemies appear by so many steps (sizePath)
    Vector3 PositionToSpawn() const;

    FIELDS(LevelRoad, Component, environmentManager, startPositionEnvironment, minDistance, sizePath, sizeEnvironment)

private:
    Ref<LevelConfiguration> level;
    std::vector<Vector3> positionsPath;
    int nextIndexPath = 0;
    float lastZPos = 0, lastZPosEnvironment = 0;
};
