// The bosses of a level: those who come with a wave, what stands in the way, and the one at the end. Each place has its own, which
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
    int SpawnCommonBosses(const SlotEnemies&);  // how many come; those who are still on their way count from the start
    bool IsAnyLeft() const;                     // of those who come with a wave
    Task<> SpawnObstacle(Ref<LoadAssetTemplate>);
    void SpawnBoss(LevelEnvironment);
    std::string BossOf(int level) const;
    int MeetingsBefore(int level) const;  // of that level's boss with a player who came all the way

    FIELDS(LevelBosses, Component, level, road, enemies, bossesData)

protected:
    void OnCreate() override;

private:
    bool SpawnCommonBoss(const Ref<Template>&, int number);
    Task<> SpawnCommonBossLater(Ref<LoadAssetTemplate>, int number);
    bool BeginBoss(const Template&, const LevelBossSpawData* place = nullptr);
    void FinishWithoutBoss(const std::string& why);

    std::vector<Ref<SceneObject>> spawned;
    int moment = 0;      // counts waves and ends: who arrives late belongs to an earlier one
    int onTheirWay = 0;  // who come with this wave
};
