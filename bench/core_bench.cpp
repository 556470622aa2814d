// What the engine's core costs: frames, routines, instantiating templates and loading content, without the work of real
// components.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include <benchmark/benchmark.h>
#include <filesystem>
#include <fstream>

namespace {

// Times the engine around a component whose OnFrame only adds up Time::Delta, so that hardly
// anything but the engine's own work is measured. Three cases start an Application on an empty
// folder and build their objects or templates in code, while LoadContent writes a folder of its
// own and loads it in each iteration. The JSON in two of the cases names Busy and its field
// turned, so both names must match the class.
class Busy : public Component {
public:
    float turned = 0;
    FIELDS(Busy, Component, turned)
protected:
    void OnFrame() override { turned += Time::Delta(); }
};
REGISTER(Busy);

std::filesystem::path EmptyFolder() {
    auto folder = std::filesystem::temp_directory_path() / "ashwalk-bench-empty";
    std::filesystem::create_directories(folder);
    return folder;
}

/// 1,000 active objects with three components each.
void Frame(benchmark::State& state) {
    Application game({.content = EmptyFolder(), .simulated = DateTime()});
    for (int i = 0; i < 1000; ++i) {
        SceneObject& object = TheWorld().Create("object");
        for (int j = 0; j < 3; ++j) object.Add<Busy>();
    }
    // One frame runs untimed, so that one-time work on the new objects stays out of the result.
    game.Step(1.0 / 30);
    for (auto _ : state) game.Step(1.0 / 30);
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond);

// A step lasts 1/30 s, so a routine would wake only after 30 million steps: all of them sleep
// through the whole measurement.
Routine SleepLong() { co_await Seconds{1e6}; }

void FrameWithSleepingRoutines(benchmark::State& state) {
    Application game({.content = EmptyFolder(), .simulated = DateTime()});
    auto& sleeper = TheWorld().Create("sleeper").Add<Busy>();
    for (int i = 0; i < int(state.range(0)); ++i) sleeper.StartRoutine(SleepLong());
    game.Step(1.0 / 30);
    for (auto _ : state) game.Step(1.0 / 30);
}
// The run with 0 routines is the baseline, and its distance to the other run is the cost of
// 100,000 sleepers.
BENCHMARK(FrameWithSleepingRoutines)->Arg(0)->Arg(100'000)->Unit(benchmark::kMicrosecond);

void InstantiateHundredNodes(benchmark::State& state) {
    Application game({.content = EmptyFolder(), .simulated = DateTime()});
    auto& content = Statics<Content>();
    std::string nodes;
    for (int i = 0; i < 100; ++i) nodes += R"({"name": "Node", "at": [1, 2, 3], "Busy": {"turned": 2.5}},)";
    content.Add("bench.json", R"({"Template": {"Many": {"children": [)" + nodes + "]}}}");
    content.Bind();
    auto* many = content.Find<Template>("Many");
    for (auto _ : state) {
        Destroy(many->Instantiate());
        // No frame runs in this loop, so the destroyed objects are cleared by hand and don't pile
        // up from one iteration to the next.
        TheWorld().BuryDead();
    }
}
BENCHMARK(InstantiateHundredNodes)->Unit(benchmark::kMicrosecond);

/// 20 MB of assets in 200 files: read, bound and checked.
void LoadContent(benchmark::State& state) {
    auto folder = std::filesystem::temp_directory_path() / "ashwalk-bench-content";
    std::filesystem::create_directories(folder / "core");
    for (int file = 0; file < 200; ++file) {
        // The stream closes at the end of each round, so every file is complete on disk before the
        // first load.
        std::ofstream text(folder / "core" / ("part" + std::to_string(file) + ".json"));
        text << "{\"SharedFloat\": {\n";
        text << "}, \"Template\": {\n";
        for (int i = 0; i < 100; ++i) {
            text << (i ? ",\n" : "") << "  \"Thing_" << file << "_" << i << "\": {\"children\": [";
            // 200 files with 100 templates of 14 children make 280,000 nodes of nearly 70 bytes
            // each, which gives the 20 MB.
            for (int j = 0; j < 14; ++j) text << (j ? ",\n    " : "") << "{\"name\": \"Part" << j << "\", \"at\": [1, 2.5, 3], \"Busy\": {\"turned\": 2.5}}";
            text << "]}";
        }
        text << "}}\n";
    }
    for (auto _ : state) {
        // Built and destroyed inside the loop, so the time covers start and shutdown as well as
        // loading.
        Application game({.content = folder, .simulated = DateTime()});
        if (!Statics<Content>().GetProblems().empty()) state.SkipWithError("the content has mistakes");
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(LoadContent)->Unit(benchmark::kMillisecond);

}  // namespace
