// Lets an enemy call others to its side again and again, as long as it lives.
#pragma once
#include "engine/object/Component.h"
#include "game/level/types.h"

class EnemyController;
class KV_SoundSet;

class EnemySpawn : public Component {
public:
    EnemyClass enemyClassToSpawn = EnemyClass::Dragling;
    float spawnTimer = 2;  // battle seconds
    Usual<KV_SoundSet> sfxSpawn{"SFX_Summon"};

    FIELDS(EnemySpawn, Component, enemyClassToSpawn, spawnTimer, sfxSpawn)

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<EnemyController> enemy;
    float spawnTimerCount = 0;
};
