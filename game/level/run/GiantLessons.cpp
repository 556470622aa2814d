#include "game/level/run/GiantLessons.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelManager.h"
#include "game/level/GameSpeed.h"

REGISTER(GiantLesson);
REGISTER(GiantLessons);

void GiantLessons::OnCreate() {
    Get<DamageController>()->onBlocked.Register(this, [this] { KV_AudioHelper::Play(SFX_HitArmour); });
}

void GiantLessons::ComeAgain(int timesBefore) {
    bool knowsMore = timesBefore > 0 && !lessons.empty() && TheRun().Level() >= since;
    today = knowsMore ? lessons[std::size_t(timesBefore - 1) % lessons.size()] : nullptr;
}

void GiantLessons::OnFrame() {
    auto& giant = *Get<EnemyController>();
    if (shieldLeft > 0) SetShield(shieldLeft - BattleDelta());
    if (hasBegun || !today || !giant.IsFighting() || giant.HealthPercent() > today->below) return;
    hasBegun = true;
    Begin(giant);
}

void GiantLessons::Begin(EnemyController& giant) {
    if (today->stats) giant.OverrideStats(today->stats);
    if (today->leaps) giant.LeapAgain();
    if (today->shieldSeconds > 0) SetShield(today->shieldSeconds);
    for (int i = 0; i < today->helpers; ++i) LevelManager::Instance()->enemies->SpawnBeside(GetObject(), today->helperKind);
    if (today->below == 1) return;
    KV_AudioHelper::Play(warCry);
    TheBattle().shakeCamera->Raise(ShakeCameraType::Warn);
}

void GiantLessons::SetShield(float battleSeconds) {
    shieldLeft = battleSeconds;
    bool isUp = shieldLeft > 0;
    Get<DamageController>()->SetShielded(isUp);
    if (!shield || shield->IsActive() == isUp) return;
    shield->SetActive(isUp);
    shield->SetLocalScale(Vector3(0.1f));
    if (isUp) Tween::Scale(*shield, 1, 0.3f, Clock::Scaled).SetEase(Ease::OutBack);
}
