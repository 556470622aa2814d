#include "game/level/enemies/EnemySpawn.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelManager.h"
#include "game/level/speed/GameSpeed.h"

REGISTER(EnemySpawn);

void EnemySpawn::OnEnable() {
    enemy = Get<EnemyController>();
    spawnTimerCount = 0;
}

void EnemySpawn::OnFrame() {
    if (!enemy || enemy->Died() || enemy->IsPresenting() || enemy->CurrentState() == EnemyState::Escaping) return;
    if (!TheRun().IsPlaying() || TheRun().currentLevel->GetValue() < since) return;
    spawnTimerCount += BattleDelta();
    if (spawnTimerCount <= spawnTimer) return;
    spawnTimerCount = 0;
    float angle = Random::Range(0.f, 6.2831853f), reach = 2 * std::sqrt(Random::Range(0.f, 1.f));
    Vector3 beside(std::cos(angle) * reach, 0, std::sin(angle) * reach);
    if (auto level = LevelManager::Instance()) level->enemies->SpawnEnemy(enemyClassToSpawn, GetObject().GetPosition() + beside);
    KV_AudioHelper::Play(sfxSpawn);
}
