// Creates the enemies of a level's waves, each at a free place, and keeps a list of those that are alive.
#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/time/Interval.h"
#include "game/core/Layers.h"
#include "game/level/LevelShared.h"
#include "game/level/run/LevelConfiguration.h"
#include <map>

class EnemyController;
class EnemyData;
class EnemyTarget;
class KV_SaveGroup;
class KV_StreamedPoolObject;
class LevelManager;
class LevelRoad;

class LevelEnemies : public Component {
public:
    Needed<LevelManager> level;
    Needed<LevelRoad> road;
    Usual<SpawnArea> spawnArea{"AroundSpawnPoint"};
    LayerMask enemiesLayer = LayerMask::Of(Layer::Enemy);
    Usual<KV_SaveGroup> playerConfigs;

    void Clear();
    void ChoosePools();  // for the present level
    void ForgetWave() { currentHorde.clear(); }
    int SpawnEnemies(const SlotEnemies&);                     // returns how many came, without bosses
    int SpawnEnemies(EnemyClass, const SpawnEnemiesConfig&);
    void SpawnEnemy(EnemyClass, Vector3 position);            // for an enemy that another one calls: it doesn't make the wave longer
    void SpawnBeside(const SceneObject& parent, EnemyClass);  // the same, at a random place within two metres of the caller
    void Join(EnemyController&);                              // adds an enemy to the wave that was created elsewhere: a common boss
    void CountBrutes();                                       // sets TheBattle().hasBrute
    void WeighCrowd();                                        // sets TheBattle().crowdRatio; to be called in every frame
    int CountFighting() const { return int(currentHorde.size()); }
    int TotalZombiesLevel() const { return totalZombiesLevel; }

    FIELDS(LevelEnemies, Component, level, road, spawnArea, enemiesLayer, playerConfigs)

protected:
    void OnCreate() override;

private:
    using Pools = std::vector<Ref<KV_StreamedPoolObject>>;
    Ref<KV_StreamedPoolObject> PickPool(EnemyClass);
    Vector3 FindPlace(EnemyClass) const;
    EnemyController* Take(KV_StreamedPoolObject&, EnemyClass, Vector3 position);
    bool IsNews(const EnemyData&) const;
    void ShowNewEnemy(EnemyClass);

    std::vector<EnemyData*> kinds;  // all kinds in the content
    std::map<EnemyClass, Pools> poolsAvailable;
    std::vector<Ref<EnemyTarget>> currentHorde, brutes;
    std::vector<EnemyClass> showedEnemiesButton;
    int totalZombiesLevel = 0;
    Interval timerDoCalcMutliplier{0.2f};  // for WeighCrowd()
};
