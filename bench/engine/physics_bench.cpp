// What the physics of a busy battle cost: 300 moving colliders, 2,000 overlap queries and 500 rays in a step. The limit is 0.7
// ms.
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/system/Application.h"
#include <benchmark/benchmark.h>
#include <random>

// Scatters capsules over a strip and, in each iteration, first moves all of them and then sends
// overlap queries and rays, so that the queries meet colliders that have just moved. The hits are
// summed up, and their average for each iteration is reported as found.
static void BusyBattle(benchmark::State& state) {
    Application game({.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()});
    // The fixed seed puts the bodies in the same places in every run, which keeps times
    // comparable.
    std::mt19937 random(3);
    auto any = [&](float low, float high) { return low + (high - low) * float(random()) / float(random.max()); };
    std::vector<SceneObject*> bodies;
    for (int i = 0; i < 300; ++i) {
        bodies.push_back(&TheWorld().Create("enemy"));
        bodies.back()->Add<CapsuleCollider>();
        bodies.back()->SetPosition({any(-4, 4), 0, any(0, 60)});
    }
    std::array<Ref<Collider>, 64> found;
    std::int64_t count = 0;
    for (auto _ : state) {
        for (SceneObject* body : bodies) body->SetPosition(body->GetPosition() + Vector3(0.01f, 0, 0));
        // The 2,000 queries go round the 300 bodies six times, and the first 200 bodies get a
        // seventh.
        for (int i = 0; i < 2000; ++i) count += Physics::OverlapSphere(bodies[std::size_t(i) % 300]->GetPosition(), 1, found);
        // A fan of 50 directions, with x from -0.25 to 0.24, is cast ten times.
        for (int i = 0; i < 500; ++i) count += Physics::Ray({0, 1, -2}, {float(i % 50) * 0.01f - 0.25f, 0, 1}, 30).has_value();
    }
    state.counters["found"] = double(count) / double(state.iterations());
}
BENCHMARK(BusyBattle)->Unit(benchmark::kMicrosecond);
