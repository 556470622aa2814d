// How long a player waits when he takes a reward. The limits are 100 ms from the tap to the video, and 50 ms to pay and save the
// offline income. "cpu" is the processor time of all threads in milliseconds, which hardly depends on how busy the machine is.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Ads.h"
#include "engine/system/Application.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/registry/AssetsBox.h"
#include "game/services/offline/OfflineIncomeManager.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>
#include <epoxy/gl.h>
#include <unistd.h>

namespace {

class Watch {
public:
    explicit Watch(benchmark::State& state) : state(state) {}
    ~Watch() { state.counters["slowest"] = slowest; state.counters["cpu"] = benchmark::Counter(cpu, benchmark::Counter::kAvgIterations); }

    template <class Does> void Measure(Does does) {
        auto start = std::chrono::steady_clock::now();
        double before = Cpu();
        does();
        double took = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        state.SetIterationTime(took);
        slowest = std::max(slowest, took * 1000);
        cpu += Cpu() - before;
    }

private:
    static double Cpu() {
        timespec now;
        clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &now);
        return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
    }
    benchmark::State& state;
    double slowest = 0, cpu = 0;  // milliseconds
};

/// From the tap up to the first frame that shows the video, in the middle of a battle. Each video has a new poster.
void TapToVideo(benchmark::State& state) {
    Application game({.seed = 7, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    Window window(Screen::usualSize, false);
    View view(window);
    game.LoadScene("05_Main");
    View::Set(&view);
    game.Run(4);
    AssetsBox::LevelVariable()->SetValue(30);
    Watch watch(state);
    for (auto _ : state) {
        View::Set(nullptr);
        while (!RewardManager::CanRequest(RewardRequest::Slot)) game.Run(10);
        game.Run(3);  // meanwhile the next video is loaded
        View::Set(&view);
        game.Run(0.1);
        glFinish();
        watch.Measure([&] {
            RewardManager::RequestReward(RewardRequest::Slot, [] {});
            while (!Statics<AdMediation>().IsOnScreen()) game.Step(1.0 / 60);
            game.Step(1.0 / 60);
            glFinish();
        });
        View::Set(nullptr);
        game.Run(8);
    }
}
BENCHMARK(TapToVideo)->UseManualTime()->Iterations(12)->Unit(benchmark::kMillisecond);

/// With as much saved progress as after ten hours of play.
void ClaimOfflineIncome(benchmark::State& state) {
    std::filesystem::path data = std::filesystem::temp_directory_path() / fmt::format("ashwalk-claim-{}", getpid());
    Watch watch(state);
    auto claim = [&](auto measure) {
        Application game({.data = data, .seed = 7, .away = TimeSpan::FromHours(3), .simulated = DateTime::Parse("2026-01-05T08:00:00")});
        for (int i = 0; i < 200; ++i) Preferences::Hidden().SetText(fmt::format("some key {}", i), std::string(1000, 'x'));
        Preferences::Hidden().SetInt("kv_current_level", 12);
        game.LoadScene("05_Main");
        game.Run(3);
        measure(*TheWorld().Find<OfflineIncomeManager>());
    };
    claim([](auto&) {});  // saves the time when the player leaves
    for (auto _ : state)
        claim([&](OfflineIncomeManager& manager) {
            bool isPaid = false;
            watch.Measure([&] { isPaid = manager.RewardReceive({}, 1, false); });
            if (!isPaid) state.SkipWithError("nothing was paid");
        });
    std::filesystem::remove_all(data);
}
BENCHMARK(ClaimOfflineIncome)->UseManualTime()->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
