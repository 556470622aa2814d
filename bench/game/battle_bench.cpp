// A battle against 300 at once that nobody looks at. A frame has 1 ms, and a hit may ask for no memory.
#include "bench/Allocations.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/hero/battle/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/EnemyStats.h"
#include "game/level/run/LevelManager.h"
#include <benchmark/benchmark.h>

namespace {

/// None of them dies, and none hurts the hero.
struct Battle {
    // Declared before enemies, so it is destroyed after the references to them.
    Application game{{.seed = 7, .simulated = DateTime()}};
    std::vector<Ref<EnemyController>> enemies;
    // Keeps counting across calls, so a frame with 20 hits goes on where the last one stopped.
    int next = 0;

    Battle() {
        auto& content = Statics<Content>();
        auto& stats = *content.Find<EnemyStats>("UndeadStats");
        // Changed before any enemy is spawned. A health of 1e9 outlasts by far the hits of 12.5.
        stats.Health->BaseValue = 1e9f, stats.Damage->BaseValue = 0;
        content.Find<KV_StreamedPoolObject>("UndeadPool")->capacity = 320;
        game.LoadScene("05_Main");
        game.Run(2);
        Vector3 hero = content.Find<SharedSceneObject>("Protagonist")->GetValue()->GetPosition();
        // 37 and 50 share no factor, so x takes 50 different offsets from -2.5 to 2.4 before it
        // repeats, while the distance grows by 0.1 for each enemy. Enemy 1 stands at 1.2 and 4.1
        // from the hero.
        for (int i = 0; i < 300; ++i)
            LevelManager::Instance()->SpawnEnemy(EnemyClass::Undead, hero + Vector3(float(i * 37 % 50) / 10 - 2.5f, 0, 4 + float(i) / 10));
        game.Run(8);
        for (auto* enemy : TheWorld().FindAll<EnemyController>())
            if (enemy->GetObject().IsActive() && !enemy->Died()) enemies.emplace_back(enemy);
        // With 300 enemies this is four hits for each, and the two seconds after it let their
        // effects run before anything is measured.
        Hit(1200);  // every pool has met its most
        game.Run(2);
    }
    // Needs at least one enemy, as the index is a remainder by their number.
    void Hit(int count) {
        for (; count > 0; --count, ++next)
            enemies[std::size_t(next) % enemies.size()]->Get<DamageController>()->HitDamage({DamageOrigin::Protagonist, 12.5f, next % 5 == 0});
    }
};

void Frames(benchmark::State& state) {
    Battle battle;
    std::int64_t inHits = 0, before = CountAllocations();
    for (auto _ : state) {
        std::int64_t beforeHits = CountAllocations();
        battle.Hit(int(state.range(0)));
        // Counts only what Hit allocates, while "allocations" also includes the frame's step. Both
        // are averages for one frame.
        inHits += CountAllocations() - beforeHits;
        battle.game.Step(1.0 / 30);
    }
    auto aFrame = [&](std::int64_t count) { return double(count) / double(state.iterations()); };
    state.counters["enemies"] = double(battle.enemies.size());
    state.counters["allocations"] = aFrame(CountAllocations() - before);
    state.counters["in_hits"] = aFrame(inHits);
}
BENCHMARK(Frames)->Name("BattleFrame")->ArgName("hits")->Arg(0)->Arg(20)->Unit(benchmark::kMicrosecond);

}  // namespace
