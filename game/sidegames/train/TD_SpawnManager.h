// Spawns hordes of zombies that run after the train, and lists those that are alive.
#pragma once
#include "engine/data/Filled.h"
#include "engine/object/Component.h"
#include "engine/object/Math.h"

class TD_EnemyController;
class TD_EnvironmentScroller;
class TD_TrainDetourManager;

class TD_SpawnManager : public Component {
public:
    /// An area in which zombies appear, relative to pointSpawn.
    struct SpawnConfig {
        float MinPosX = 0, MaxPosX = 0, MinPosZ = 0, MaxPosZ = 0;
        FIELDS(SpawnConfig, NoBase, MinPosX, MaxPosX, MinPosZ, MaxPosZ)
    };
    Needed<TD_TrainDetourManager> run;
    Needed<TD_EnvironmentScroller> environment;
    Filled<SpawnConfig> spawns;
    float minDistanceBetweenZombies = 0.3f;
    Needed<SceneObject> pointSpawn, train;  // the zombies run from pointSpawn to the train

    std::span<const Ref<TD_EnemyController>> Alive() const { return alive; }
    /// The first zombie within this distance of the way between two points, seen from above.
    TD_EnemyController* FindOnWay(Vector3 from, Vector3 to, float distance) const;
    void OnZombieDie(TD_EnemyController&);

    FIELDS(TD_SpawnManager, Component, run, environment, spawns, minDistanceBetweenZombies, pointSpawn, train)

protected:
    void OnFirstFrame() override { Clear(); }
    void OnFrame() override;
    void OnDestroy() override { Clear(); }

private:
    void Spawn();
    void Clear();
    Vector3 RandPosition() const;
    bool CanUsePosition(std::span<const Vector3> used, Vector3) const;

    std::vector<Ref<TD_EnemyController>> alive;
    float contSpawn = 0;  // seconds since the last horde
};
