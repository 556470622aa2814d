#include "game/level/enemies/ailments/BurnEffect.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/GameSpeed.h"

REGISTER(BurnEffect);

void BurnEffect::OnCreate() {
    enemyTarget = Get<EnemyTarget>();
    damageController = Get<DamageController>();
    Stop();
}

void BurnEffect::ActiveBurn(const BurnEffectData& fire) {
    if (!enemyTarget || enemyTarget->IsBeaten() || (active && data.Damage >= fire.Damage)) return;
    data = fire;
    contTick = 0;
    active = true;
    if (effect) effect->SetActive(true);
    SetEnabled(true);
}

void BurnEffect::Stop() {
    active = false;
    if (effect) effect->SetActive(false);
    if (IsEnabled()) SetEnabled(false);
}

void BurnEffect::OnFrame() {
    if (TheRun().IsPlaying()) contTick += BattleDelta();  // after the end of a level a tick hurts nobody, and would only show a number
    if (contTick >= data.TickInterval) Tick();
    if (!enemyTarget || enemyTarget->IsBeaten()) Stop();
}

void BurnEffect::Tick() {
    contTick -= data.TickInterval;
    LargeValue damage = data.Damage;
    if (auto* enemy = dynamic_cast<EnemyController*>(enemyTarget.Get()))
        damage *= (enemy->IsBoss() ? data.MultiplierDamageBoss : data.MultiplierDamageEnemy) * enemy->ailments->GetBurnVulnerabilityMultiplier();
    if (damageController) damageController->HitDamage(DamageInfo(data.Origin, damage, false));
}
