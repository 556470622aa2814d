// What the sounds of a full battle cost. The limit is 20 ms to mix a second of 24 voices.
#include "engine/audio/AudioSource.h"
#include "engine/audio/Speakers.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include <benchmark/benchmark.h>

// Measures sound work with speakers that put out to memory. MixASecond starts looping sources,
// steps the game once and then records one second in each iteration. StepTheSources leaves the
// recording out and times only the regular upkeep: first all sources are stepped, then the
// speakers are updated.
static void MixASecond(benchmark::State& state) {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Speakers speakers(Speakers::Output::Memory);
    Speakers::Set(&speakers);
    for (int i = 0; i < state.range(0); ++i) {
        auto& source = TheWorld().Create("Source").Add<AudioSource>();
        source.clip = Statics<Content>().Find<AudioClip>("flame-1");
        // Without the loop, the clip would end after some recorded seconds and the rest of the run
        // would mix silence.
        source.loop = true;
        source.pitch = 1.5f;
        source.Play();
    }
    // The timed loop runs no frame, so this is the only step between Play and the recording.
    game.Step(1.0 / 30);
    for (auto _ : state) benchmark::DoNotOptimize(speakers.Record(1));
}
BENCHMARK(MixASecond)->Arg(1)->Arg(24)->Unit(benchmark::kMillisecond);

static void StepTheSources(benchmark::State& state) {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Speakers speakers(Speakers::Output::Memory);
    for (int i = 0; i < 24; ++i) {
        auto& source = TheWorld().Create("Source").Add<AudioSource>();
        source.clip = Statics<Content>().Find<AudioClip>("flame-1");
        source.loop = true;
        source.Play();
    }
    for (auto _ : state) {
        AudioSource::StepAll(1.0 / 60);
        speakers.Update();
    }
}
BENCHMARK(StepTheSources)->Unit(benchmark::kMicrosecond);
