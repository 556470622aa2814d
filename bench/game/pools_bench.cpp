// What it costs to take a thousand objects out of a pool and return them. The limit is 50 microseconds, without allocations.
#include "bench/Allocations.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/core/pools/KV_PoolObject.h"
#include <benchmark/benchmark.h>

// Defines a pool and its empty template in JSON, then times rounds that take out 1,000 objects and
// return all of them at once. Before that, the pool is emptied once, a frame runs, and a complete
// round follows, so that first-time work is over when the allocations are counted.
static void ThousandBullets(benchmark::State& state) {
    Application game({.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()});
    auto& content = Statics<Content>();
    content.Add("bench.json", R"({"Template": {"Bullet": {}}, "KV_PoolObject": {"Bullets": {"objectTemplate": "@Bullet", "capacity": 1000}}})");
    content.Bind();
    content.EnableAll();
    auto& pool = *content.Find<KV_PoolObject>("Bullets");
    auto use = [&] {
        // As many as the pool's capacity, so a round uses it up exactly.
        for (int i = 0; i < 1000; ++i) pool.Get();
        pool.RecycleAll();
    };
    for (int i = 0; i < 1000; ++i) pool.Get();
    game.Step(0.01);
    pool.RecycleAll();
    use();
    std::int64_t before = CountAllocations();
    for (auto _ : state) use();
    state.counters["allocations"] = double(CountAllocations() - before) / double(state.iterations());
}
BENCHMARK(ThousandBullets)->Unit(benchmark::kMicrosecond);
