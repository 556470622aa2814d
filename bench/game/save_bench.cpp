// What it costs to save progress. The limits are 2 ms to write and commit 1,000 keys, and 1 microsecond for a payment.
#include "engine/data/Content.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "game/core/economy/KV_Currency.h"
#include "game/save/KV_SaveGroup.h"
#include <benchmark/benchmark.h>
#include <unistd.h>

namespace {

struct SaveBench {
    std::filesystem::path data = std::filesystem::temp_directory_path() / fmt::format("ashwalk-bench-{}", getpid());
    Application game{{.content = Folders::Game() / "tests/engine/content", .data = data, .simulated = DateTime()}};
    SaveBench() {
        auto& content = Statics<Content>();
        content.Add("bench.json", R"({"KV_SaveGroup": {"Group": {"GroupName": "group"}}, "KV_Currency": {"Money": {}}})");
        content.Bind();
        content.EnableAll();
    }
    ~SaveBench() { std::filesystem::remove_all(data); }
};

void SaveGroup(benchmark::State& state) {
    SaveBench bench;
    KV_SaveGroup& group = *Statics<Content>().Find<KV_SaveGroup>("Group");
    std::vector<std::string> keys;
    for (int i = 0; i < 1000; ++i) keys.push_back(fmt::format("some key {}", i));
    int round = 0;
    for (auto _ : state) {
        ++round;
        for (auto& key : keys) group.Set(key, round, false);
        group.SaveData();
        Statics<PreferenceFile>().Commit();
    }
}
BENCHMARK(SaveGroup)->Unit(benchmark::kMicrosecond);

/// Changes one of 1,000 keys, after which the whole group is written.
void SaveOneKey(benchmark::State& state) {
    SaveBench bench;
    KV_SaveGroup& group = *Statics<Content>().Find<KV_SaveGroup>("Group");
    for (int i = 0; i < 1000; ++i) group.Set(fmt::format("some key {}", i), i, false);
    int round = 0;
    for (auto _ : state) group.Set("some key 7", ++round);
}
BENCHMARK(SaveOneKey)->Unit(benchmark::kMicrosecond);

void PayAndEarn(benchmark::State& state) {
    SaveBench bench;
    KV_Currency& money = *Statics<Content>().Find<KV_Currency>("Money");
    money.SetValue(1000);
    for (auto _ : state) {
        money.Pay(1);
        money.Earn(1.5);
    }
}
BENCHMARK(PayAndEarn);

}  // namespace
