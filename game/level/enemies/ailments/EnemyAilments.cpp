#include "game/level/enemies/ailments/EnemyAilments.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/GameSpeed.h"

REGISTER(EnemyAilments);

/// Places the stars of a stun over the enemy's head, in its size. A giant holds its head forward, and its health bar floats higher: there
/// they circle round the brow, where a player looks and no bar covers them.
void EnemyAilments::OnCreate() {
    if (!stunEffects) return;
    float scale = GetObject().GetLocalScale().y;
    bool isGiant = enemy->IsBoss();
    stunEffects->GetObject().SetLocalPosition({0, (enemy->offsetBar + (isGiant ? 0.4f : 1.2f)) / scale, isGiant ? 0.75f : 0});
    stunEffects->effectSize = scale;
}

/// Clears everything, since the pool gives this enemy out again.
void EnemyAilments::OnDisable() {
    stunned = false;
    slowed = 0;
    burnVulnerability = 1;
    stunLeft = slowLeft = burnLeft = knockLeft = 0;
}

static bool EndsNow(float& left, float seconds) { return left > 0 && (left -= seconds) <= 0; }

/// Counts down here, and not with tweens, because hits come by the hundred.
void EnemyAilments::Advance() {
    if (EndsNow(slowLeft, Time::UnscaledDelta())) DisableSlow();
    if (EndsNow(burnLeft, Time::UnscaledDelta())) burnVulnerability = 1;
    if (EndsNow(stunLeft, Time::Delta())) DisableStun();
    if (knockLeft > 0) FlyBack();
}

// ---- stunned

void EnemyAilments::ActiveStun() {
    if (enemy->Died()) return;
    stunned = true;
    knockLeft = 0;
    enemy->CancelAttack();
    if (auto& animator = enemy->animator) {
        animator->ResetTrigger("Attack");
        animator->ResetTrigger("Hit");
        animator->SetBool("Running", false);
        animator->SetBool("Blocked", true);
    }
    enemy->UpdateAnimationSpeed();
    KV_AudioHelper::Play(SFX_Stun);
}

void EnemyAilments::DisableStun() {
    stunned = false;
    stunLeft = 0;
    if (stunEffects) stunEffects->Stop();
    enemy->UpdateAnimationSpeed();
    if (enemy->animator) enemy->animator->SetBool("Blocked", false);
}

void EnemyAilments::HoldFor(float seconds) {
    stunLeft = std::max(stunLeft, seconds);
    if (!stunned) ActiveStun();
}

/// Stuns add up, but to ten seconds at most: an enemy that is hit all the time beyond the hero's reach must come to him some day.
void EnemyAilments::StunFor(float seconds) {
    constexpr float longestSum = 10;
    HoldFor(std::max(seconds, std::min(stunLeft + std::max(stunLeft, seconds), longestSum)));
    if (stunEffects && seconds > 0.5f) stunEffects->Play();  // a shorter one is only a jolt
}

// ---- slow

void EnemyAilments::ApplyMovementSlowPercent(float fraction, float seconds) {
    slowed = std::clamp(fraction, 0.f, 1.f);
    slowLeft = std::max(seconds, 0.01f);
    enemy->UpdateCurrentSpeed();
    KV_AudioHelper::Play(SFX_Slow);
}

void EnemyAilments::KeepSlow(float fraction, float seconds) {
    fraction = std::clamp(fraction, 0.f, 1.f);
    if (IsSlowed() && slowed == fraction) slowLeft = std::max(slowLeft, seconds);
    else if (slowed < fraction) ApplyMovementSlowPercent(fraction, seconds);
}

void EnemyAilments::DisableSlow() {
    slowed = slowLeft = 0;
    enemy->UpdateCurrentSpeed();
}

// ---- thrown back

void EnemyAilments::Knockback(float distance) {
    if (enemy->IsBoss()) return;
    ThrowBack(distance);
    KV_AudioHelper::Play(SFX_Knockback);
}

void EnemyAilments::ThrowBack(float distance, float seconds) {
    knockFrom = GetObject().GetPosition();
    knockTo = knockFrom - GetObject().GetAhead() * distance;
    knockTo.x = std::clamp(knockTo.x, -3.5f, 3.5f);
    knockLeft = knockSeconds = seconds;
}

void EnemyAilments::FlyBack() {
    knockLeft = std::max(0.f, knockLeft - Time::Delta());
    float way = 1 - knockLeft / knockSeconds;
    GetObject().SetPosition(glm::mix(knockFrom, knockTo, way * way));
}

// ---- soaked in oil

void EnemyAilments::ApplyBurnVulnerabilityFactor(float bonus, float seconds) {
    burnVulnerability = std::max(burnVulnerability, 1 + std::max(0.f, bonus));
    burnLeft = std::max(seconds, 0.01f);
}
