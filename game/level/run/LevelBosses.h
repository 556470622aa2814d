// The bosses of a level: those who come with a wave, obstacles in the way, and the one at the end. Each place has its own, which
// are loaded before they are needed.
#pragma once
#include "game/level/LevelShared.h"
#include "game/level/run/LevelBossSpawData.h"

class LevelEnemies;
class LevelManager;
class LevelRoad;
class LoadAssetTemplate;
struct SlotEnemies;

class LevelBosses : public Component {
public:
    Needed<LevelManager> level;
    Needed<LevelRoad> road;
    Needed<LevelEnemies> enemies;
    OrderedMap<LevelEnvironment, LevelBossSpawData> bossesData;

    void Load(LevelEnvironment);
    void Unload(LevelEnvironment);
    void Clear();
    int SpawnCommonBosses(const SlotEnemies&);  // returns how many come, with those who are still being loaded
    bool IsAnyLeft() const;                     // of those who come with a wave
    Task<> SpawnObstacle(Ref<LoadAssetTemplate>);
    void SpawnBoss(LevelEnvironment);
    std::string BossOf(int level) const;
    int MeetingsBefore(int level) const;  // how often a player who came all the way has met that level's boss

    FIELDS(LevelBosses, Component, level, road, enemies, bossesData)

protected:
    void OnCreate() override;

private:
    bool SpawnCommonBoss(const Ref<Template>&, int number);
    Task<> SpawnCommonBossLater(Ref<LoadAssetTemplate>, int number);
    bool BeginBoss(const Template&, const LevelBossSpawData* place = nullptr);
    void FinishWithoutBoss(const std::string& why);

    std::vector<Ref<SceneObject>> spawned;
    int moment = 0;      // counts waves and ends: a boss who was loaded too late belongs to an earlier one
    int onTheirWay = 0;  // bosses of this wave who are still being loaded
};
