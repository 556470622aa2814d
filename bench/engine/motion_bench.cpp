// What events and tweens cost: both run thousands of times in a frame.
#include "bench/Allocations.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/time/Tweens.h"
#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

// Times an event that calls ten handlers and a step of many running tweens. Both cases finish
// their setup before they read CountAllocations, so the counter holds what the loop allocates, as
// a total over all iterations. Only the tweens need an Application, which gets an empty folder.
std::filesystem::path NoContent() {
    auto folder = std::filesystem::temp_directory_path() / "ashwalk-bench-empty";
    std::filesystem::create_directories(folder);
    return folder;
}

struct Counter : Object {
    int count = 0;
    void Hear(int by) { count += by; }
};

void RaiseToTenHandlers(benchmark::State& state) {
    Event<int> event;
    Counter counters[10];
    for (Counter& counter : counters) event.Register(&counter, &Counter::Hear);
    std::int64_t before = CountAllocations();
    for (auto _ : state) event.Raise(1);
    state.counters["allocations"] = double(CountAllocations() - before);
}
BENCHMARK(RaiseToTenHandlers);

void StepTweens(benchmark::State& state) {
    Application game({.content = NoContent(), .simulated = DateTime()});
    // Each move lasts 1e6 seconds, so none ends during the run and every Step has all of them to
    // handle.
    for (int i = 0; i < int(state.range(0)); ++i)
        Tween::Move(TheWorld().Create("object"), {1, 2, 3}, 1e6f, Clock::Real).SetEase(Ease::OutBack);
    // Whatever the tweens do only in their first frame happens here, before allocations are
    // counted.
    game.Step(1.0 / 30);
    std::int64_t before = CountAllocations();
    for (auto _ : state) Statics<Tweens>().Step();
    state.counters["allocations"] = double(CountAllocations() - before);
}
BENCHMARK(StepTweens)->Arg(5000)->Unit(benchmark::kMicrosecond);

}  // namespace
