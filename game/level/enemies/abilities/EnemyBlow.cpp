#include "game/level/enemies/abilities/EnemyBlow.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"

/// Enemies that wait behind the attackers add to the damage of each: a quarter for every one per attacker after the first, up to twice
/// the damage.
static float WeightOfCrowd(float waitingPerAttacker) { return std::min(2.f, 1 + 0.25f * (waitingPerAttacker - 1)); }

LargeValue EnemyBlow::Damage(const LargeValue& ownDamage) const {
    return ownDamage * (1 + bonus) * WeightOfCrowd(std::max(1.f, TheBattle().crowdRatio->GetValue()));
}

std::optional<LargeValue> EnemyBlow::Advance(EnemyController& enemy, const LargeValue& ownDamage, float battleSeconds) {
    rested += battleSeconds;
    if (!isUnderWay) {
        if (rested < enemy.Stats().AttackCooldown * enemy.ailments->Slowness()) return {};
        damage = Damage(ownDamage);
        Start(enemy);
        return {};
    }
    sinceStart += battleSeconds;
    if (sinceStart <= delay) return {};
    isUnderWay = false;
    return damage;
}

void EnemyBlow::Start(EnemyController& enemy) {
    isUnderWay = true;
    rested = sinceStart = 0;
    delay = enemy.attackDelay * enemy.ailments->Slowness();
    if (auto& animator = enemy.animator) {
        if (enemy.differentsAttacks) {
            number = number + 1 >= enemy.amountDifferentsAttacks ? 0 : number + 1;
            animator->SetInteger("AttackNumber", number);
        }
        animator->SetFloat("SpeedAttack", enemy.ailments->Pace());
        animator->SetTrigger("Attack");
    }
    KV_AudioHelper::Play(enemy.attackSFX);
    if (enemy.attackEffects) enemy.attackEffects->Restart();
}
