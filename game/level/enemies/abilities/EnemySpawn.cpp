#include "game/level/enemies/abilities/EnemySpawn.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelManager.h"
#include "game/level/GameSpeed.h"

REGISTER(EnemySpawn);

void EnemySpawn::OnEnable() {
    enemy = Get<EnemyController>();
    spawnTimerCount = 0;
}

void EnemySpawn::OnFrame() {
    if (!enemy || !enemy->IsFighting() || TheBattle().inTutorial->GetValue()) return;  // in a tutorial all others stand still, too
    spawnTimerCount += BattleDelta();
    if (spawnTimerCount <= spawnTimer) return;
    spawnTimerCount = 0;
    if (auto level = LevelManager::Instance()) level->enemies->SpawnBeside(GetObject(), enemyClassToSpawn);
    KV_AudioHelper::Play(sfxSpawn);
}
