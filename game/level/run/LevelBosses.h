// The bosses of a level: common ones, who come with a wave; obstacles, such as a vault's door; and the last one, whose fall wins the level.
// Each place has its own last bosses, which are loaded before they are needed.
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
    int SpawnCommonBosses(const SlotEnemies&);  // returns how many come, including those who are still being loaded
    bool IsAnyLeft() const;                     // whether a boss is alive or still being loaded
    Task<> SpawnObstacle(Ref<LoadAssetTemplate>);
    void SpawnBoss(LevelEnvironment);
    std::string BossOf(int level) const;
    int MeetingsBefore(int level) const;  // in how many earlier levels that level's boss came

    FIELDS(LevelBosses, Component, level, road, enemies, bossesData)

protected:
    void OnCreate() override;

private:
    bool SpawnCommonBoss(const Ref<Template>&, int number);
    Task<> SpawnCommonBossLater(Ref<LoadAssetTemplate>, int number);
    bool BeginBoss(const Template&, const LevelBossSpawData* place = nullptr);
    void FinishWithoutBoss(const std::string& why);

    std::vector<Ref<SceneObject>> spawned;
    int moment = 0;      // counts waves and ends of levels, to notice bosses who were loaded too late for theirs
    int onTheirWay = 0;  // bosses of this wave who are still being loaded
};
