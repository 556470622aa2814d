#include "game/hero/battle/ShieldRuntime.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/display/UIHealthBar.h"
#include "game/level/GameSpeed.h"

REGISTER(ShieldRuntime);

/// Hears of a hit after HeroHealth: the hit that breaks the shield still finds it up, and doesn't hurt him.
void ShieldRuntime::OnFirstFrame() {
    if (auto* body = Get<DamageController>()) body->Register(this, &ShieldRuntime::OnHitDamage);
}

void ShieldRuntime::Active(const Ref<UIHealthBar>& bar, const LargeValue& points, float seconds, float delay) {
    healthBar = bar;
    health = maxHealth = points;
    duration = seconds;
    delayToActive = delay;
    delayActive = delay > 0;
    if (!delayActive) SetUp(true);
}

void ShieldRuntime::OnFrame() {
    if (shieldActive && (duration -= Time::Delta()) < 0) SetUp(false);
    if (!delayActive || (delayToActive -= BattleDelta()) >= 0) return;
    delayActive = false;
    SetUp(true);
}

void ShieldRuntime::SetUp(bool isUp) {
    shieldActive = isUp;
    if (healthBar) healthBar->SetEnabledShield(isUp);
    if (shieldEffect) shieldEffect->SetActive(isUp);
}

void ShieldRuntime::OnHitDamage(const DamageInfo& hit) {
    if (!shieldActive) return;
    health = std::max(LargeValue(0), health - hit.Damage());
    if (healthBar) healthBar->SetShieldValue(maxHealth > 0 ? float(double(health / maxHealth)) : 0);
    if (health <= 0) SetUp(false);
}
