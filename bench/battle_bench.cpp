// What a frame of battle costs without a window: 300 enemies that walk and fight, a hero who shoots, and so many more hits in
// each frame, with their damage numbers, health bars and sounds. The limit is 1 ms, and no hit may allocate memory. Twelve allies
// may add 0.1 ms, and all perks at once over the whole horde 0.6 ms.
#include "bench/Allocations.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/LevelEnemies.h"
#include "game/perks/cast/PerkBehaviourSO.h"
#include "game/perks/cast/PerkOnActiveDispatcher.h"
#include "game/perks/data/PerkSO.h"
#include <benchmark/benchmark.h>

namespace {

/// Recruits allies and puts them into the formation, which gets more places if need be.
void PlaceAllies(int count) {
    auto& content = Statics<Content>();
    auto* roster = content.Find<AlliesManager>("Roster");
    auto* formation = TheWorld().Find<AlliesController>();
    for (int i = 0; i < count; ++i) {
        if (i >= int(formation->slots.size())) {
            SceneObject& slot = content.Find<Template>("BattleSlot")->Instantiate(Vector3(i - 10, 0, -3), {1, 0, 0, 0}, &formation->GetObject());
            formation->slots.emplace_back(slot.Get<SlotPosition>());
        }
        roster->Recruit(roster->allies[i * 2 + 1], true);
        roster->PutAllyInSlot(roster->AlliesStorage().back(), i);
    }
}

/// Fires all perks that keep working for a while, and makes them last for the whole measurement.
void FirePerks() {
    auto& content = Statics<Content>();
    auto* battle = TheWorld().Find<PerkOnActiveDispatcher>();
    for (auto* caster : {"AdrenalineCaster", "DodgePillCaster", "AttackSpeedPillCaster", "ToxicGasCaster", "OrbitalLaserCaster",
                         "MiniNukeCaster", "NapalmCaster", "OilBarrelCaster", "MolotovCaster", "GravityBombCaster", "BearTrapCaster",
                         "AirstrikeCaster", "GrenadeCaster", "FlashBombCaster", "LifeDrainCaster"}) {
        auto& perk = content.Make<PerkSO>(caster);
        perk.xValues = {1e-4f};
        perk.duration = 1e6f;
        perk.colliderShape = PerkColliderShape::Cylinder;
        perk.colliderSize = 40;
        auto& behaviour = content.Make<PerkBehaviourSO>(caster);
        behaviour.perk = &perk;
        behaviour.caster = content.Find<PerkCasterAsset>(caster);
        battle->TryExecute(&perk);
    }
}

/// Hero and enemies hardly hurt each other, so that the horde stays as it is.
void Horde(benchmark::State& state) {
    Application game({.seed = 7, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    Statics<Content>().Find<KV_StreamedPoolObject>("UndeadPool")->capacity = 300;
    game.LoadScene("05_Main");
    game.Run(6);
    Statics<Content>().Find<SharedLargeValue>("HeroDamage")->SetValue(1e-6);
    Statics<Content>().Find<SharedLargeValue>("HeroHealth")->SetValue(1e15);
    PlaceAllies(int(state.range(1)));
    auto* level = TheWorld().Find<LevelEnemies>();
    for (int i = 0; i < 300; ++i)
        level->SpawnEnemy(EnemyClass::Undead, {float(i * 37 % 76) / 10 - 3.8f, 0, 12 + float(i) * 30 / 300});
    game.Run(10);
    auto enemies = TheWorld().FindAll<EnemyController>();
    auto hit = [&, next = std::size_t(0)](int count) mutable {
        for (; count > 0; --count, ++next)
            enemies[next % enemies.size()]->Get<DamageController>()->HitDamage({DamageOrigin::Protagonist, 1e-6, next % 5 == 0});
    };
    if (state.range(2)) FirePerks();
    hit(1000);  // fills all pools, so that later hits allocate nothing
    game.Run(2);
    std::int64_t allocations = CountAllocations();
    for (auto _ : state) {
        hit(int(state.range(0)));
        game.Step(1.0 / 30);
    }
    state.counters["allocations"] = benchmark::Counter(double(CountAllocations() - allocations), benchmark::Counter::kAvgIterations);
    state.counters["enemies"] = double(enemies.size());
}
BENCHMARK(Horde)->ArgNames({"hits", "allies", "perks"})->Args({0, 0, 0})->Args({20, 0, 0})->Args({0, 12, 0})->Args({0, 0, 1})->Unit(benchmark::kMicrosecond);

}  // namespace
