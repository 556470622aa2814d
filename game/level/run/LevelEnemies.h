// The enemies of a level's waves: picks each one's kind and place, and knows who is there.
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
    int SpawnEnemies(const SlotEnemies&);                     // how many came, without the bosses
    int SpawnEnemies(EnemyClass, const SpawnEnemiesConfig&);
    void SpawnEnemy(EnemyClass, Vector3 position);            // a child of another enemy: the slot doesn't wait for one more death
    void SpawnBeside(const SceneObject& parent, EnemyClass);
    void Join(EnemyController&);                              // a boss who comes with a wave
    void CountBrutes();
    void WeighCrowd();  // every frame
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

    std::vector<EnemyData*> kinds;  // all that the content has
    std::map<EnemyClass, Pools> poolsAvailable;
    std::vector<Ref<EnemyTarget>> currentHorde, brutes;
    std::vector<EnemyClass> showedEnemiesButton;
    int totalZombiesLevel = 0;
    Interval timerDoCalcMutliplier{0.2f};  // for WeighCrowd()
};
