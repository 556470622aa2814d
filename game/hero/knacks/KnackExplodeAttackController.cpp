#include "game/hero/knacks/KnackExplodeAttackController.h"
#include "engine/data/Registry.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/KnackData.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyTarget.h"

REGISTER(KnackExplodeAttackController);

void KnackExplodeAttackController::OnAttack(DamageOrigin by, const LargeValue& damage, Vector3 position) {
    if (!TheBattle().feverActive->GetValue() || !TheHero().equippedHero->View() || Time::SinceStart() <= nextTimeCanUse) return;
    const KnackData* knack = FindKnack(TheHero().equippedHero->View()->Knacks, KnackType::ExplodeAttack);
    if (!knack) return;
    nextTimeCanUse = Time::SinceStart() + knack->Rate;
    PoolEffect->Get(position);
    std::array<Ref<Collider>, 64> near;
    Physics::OverlapSphere(position, knack->Radius, near);
    DamageInfo hit(by, damage * knack->Percent, false);
    for (auto& body : near)
        if (auto* receiver = body && body->Get<EnemyTarget>() ? body->Get<DamageController>() : nullptr) receiver->HitDamage(hit);
}
