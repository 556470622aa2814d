#include "game/perks/runtime/PerkAreaRuntime.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/BurnEffect.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/GameSpeed.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"

REGISTER(PerkAreaRuntime);

float NumberOf(const PerkSO& perk, PerkNumber number) {
    const float numbers[] = {0, perk.Value(), perk.otherValueA, perk.otherValueB, perk.otherValueC, perk.otherValueD, perk.Value()};
    return numbers[int(number)];
}

LargeValue DamageOf(const PerkValuesHelperSO& values, const PerkSO& perk, PerkNumber number, float amount) {
    if (number == PerkNumber::Value) return values.GetDamage(perk);
    if (number == PerkNumber::ValueTwice) return values.GetDamage(perk.Value(), true);
    const PerkOtherValueType types[] = {{}, {}, perk.otherValueTypeA, perk.otherValueTypeB, perk.otherValueTypeC, perk.otherValueTypeD};
    return values.GetDamageOtherValue(perk, types[int(number)], amount > 0 ? amount : NumberOf(perk, number));
}

/// True once the hero has passed the area: enemies to come meet him first, and never reach it.
bool PerkAreaRuntime::IsLeftBehind() const {
    return Cast().owner->GetPosition().z > GetObject().GetPosition().z + std::max(Cast().colliderSize, 1.5f);
}

void PerkAreaRuntime::OnWork(float battleSeconds) {
    if (IsLeftBehind()) return End();
    sinceTick += battleSeconds;
    if (ticks.empty() || sinceTick < tickSeconds) return;
    sinceTick -= tickSeconds;
    Hit(ticks);
}

bool PerkAreaRuntime::IsCleared(float) {
    if (float left = SecondsToClear() / std::clamp(clearSeconds, 0.1f, 1.2f); left < 1)
        for (auto* one : GetObject().GetAllInChildren<FigureModel>()) one->SetPaint(Paint::Dither, std::max(left, 0.f));
    return true;
}

void PerkAreaRuntime::Hit(const std::vector<PerkHit>& hits) {
    if (hits.empty()) return;
    auto enemies = Cast().EnemiesAround(GetObject().GetPosition());
    for (const PerkHit& hit : hits) {
        Dose dose = Measure(hit);
        for (auto& enemy : enemies) {
            if (!enemy || enemy->Died()) continue;
            Give(*enemy, hit, dose);
        }
    }
    CatchFireFrom(enemies);
    if (std::ranges::find(hits, PerkHit::Kind::Burn, &PerkHit::does) != hits.end()) LightOthers();
}

PerkAreaRuntime::Dose PerkAreaRuntime::Measure(const PerkHit& hit) {
    const PerkSO& perk = *Cast().data;
    float working = std::max(SecondsLeft(), tickSeconds) / std::max(TheBattle().battleSpeed->GetValue(), 0.1f);
    Dose dose{.number = hit.amount > 0 ? hit.amount : NumberOf(perk, hit.by), .seconds = hit.seconds > 0 ? hit.seconds : working, .every = hit.every};
    if (!perkValues || hit.does > PerkHit::Kind::Burn) return dose;
    dose.damage = DamageOf(*perkValues, perk, hit.by, hit.amount);
    if (hit.does == PerkHit::Kind::Burn) dose.damage = burn ? *burn : burn.emplace(dose.damage);
    return dose;
}

void PerkAreaRuntime::Give(EnemyTarget& target, const PerkHit& hit, const Dose& dose) {
    using enum PerkHit::Kind;
    const PerkHit::Kind kind = hit.does;
    auto* enemy = dynamic_cast<EnemyController*>(&target);
    if (kind == Drain && !enemy) return;  // a vault's door has no life to drain
    if (kind < Burn) {
        LargeValue damage = kind == Drain ? std::min(dose.damage, enemy->Health()) : dose.damage;
        if (kind == Scorch && enemy) damage *= enemy->ailments->GetBurnVulnerabilityMultiplier();
        if (auto* body = target.Get<DamageController>()) body->HitDamage({DamageOrigin::Protagonist, damage, false});
        return;
    }
    if (kind == Burn)
        if (auto* fire = target.Get<BurnEffect>()) return fire->ActiveBurn({.Damage = dose.damage, .TickInterval = dose.every});
    if (!enemy) return;
    if (kind == Slow) enemy->ailments->KeepSlow(dose.number / 100, dose.seconds);
    if (kind == Oil) enemy->ailments->ApplyBurnVulnerabilityPercent(dose.number, dose.seconds);
    if (kind == Stun && !enemy->IsPresenting() && (hit.allowBossStun || !enemy->IsBoss())) enemy->ailments->StunFor(dose.number);
    if (kind == Knockback) enemy->ailments->Knockback(dose.number);
}

void PerkAreaRuntime::CatchFireFrom(const PerkAreaQuery::Result& enemies) {
    if (hasCaughtFire || onFire.IsEmpty()) return;
    auto burns = [](auto& enemy) {
        auto* fire = enemy ? enemy->template Get<BurnEffect>() : nullptr;
        return fire && fire->Active();
    };
    if (std::ranges::any_of(enemies, burns)) CatchFire();
}

/// Ignites the areas of other perks within this fire that can burn, such as oil.
void PerkAreaRuntime::LightOthers() {
    for (auto* one : TheWorld().FindAll<PerkAreaRuntime>())
        if (one->IsStruck() && glm::distance(one->GetObject().GetPosition(), GetObject().GetPosition()) <= Cast().colliderSize) one->CatchFire();
}

void PerkAreaRuntime::CatchFire() {
    if (!std::exchange(hasCaughtFire, true)) onFire.Invoke();
}
