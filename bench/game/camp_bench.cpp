// What it costs to open and draw the camp, at level 50 with 25 workers, in 720 x 1280 pixels, also without a graphics card. The
// goals are 60 frames a second, no long frame while it opens, and that it is loaded before its overlay has faded in, which takes
// 0.35 s.
#include "bench/Frames.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/WorkersManager.h"
#include "game/progression/LockAny.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include <benchmark/benchmark.h>
#include <chrono>

static void GrowCamp(int level) {
    auto& content = Statics<Content>();
    auto& roster = *content.Find<AlliesManager>("Roster");
    auto& workers = *WorkersManager::Instance();
    for (auto& kind : roster.allies) roster.Recruit(kind, true);
    auto& camp = *content.Find<CampLevel>("CampLevel");
    while (camp.GetLevel() < level) camp.ForceLevelUpgrade();
    camp.CollectAllRewards(0, {});  // else a screen with these rewards would cover the camp
    for (auto* building : content.All<BuildingData>()) {
        if (building->Lock) building->Lock->Unlock();
        if (!building->Constructed()) {
            building->StartConstruction();
            building->FinishConstruction();
        }
        while (building->Level() < level) {
            building->StartUpgrade();
            building->FinishUpgrade();
            building->UpgradeBuilding();
        }
        if (building->BuildingType == BuildingType::Building) workers.Assign(workers.GetFreeWorkers().front(), *building);
    }
}

/// A game with a window in memory, in its first battle.
struct DrawnGame : Application {
    Window window{Screen::usualSize, false};
    View view{window};

    DrawnGame() : Application({.content = Folders::Game() / "content", .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}) {
        View::Set(&view);
        LoadScene("05_Main");
        Run(1);
    }
    ~DrawnGame() { View::Set(nullptr); }
};

/// The expeditions' map: much paper, many letters. Nothing moves there, so nothing is drawn again.
static void MapDrawn(benchmark::State& state) {
    DrawnGame game;
    for (auto* lock : {"CampLock", "MapLock"}) Statics<Content>().Find<TabLockedButton>(lock)->Unlock();
    Statics<Content>().Find<TabData>("MapTab")->RequestOpen();
    game.Run(2);
    MeasureFrames(state, game);
}
BENCHMARK(MapDrawn)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

static void CampDrawn(benchmark::State& state) {
    DrawnGame game;
    GrowCamp(50);
    Statics<Content>().Find<TabLockedButton>("CampLock")->Unlock();
    Statics<Content>().Find<TabData>("CampTab")->RequestOpen();
    auto step = [&game] {
        auto begin = std::chrono::steady_clock::now();
        game.Step(1.0 / 60);
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    };
    double toLoad = 0, longest = 0;
    while (!TheWorld().FindScene("SurvivorCamp")) toLoad += step();
    for (int frame = 0; frame < 60; ++frame) longest = std::max(longest, step());
    state.counters["ms_to_load"] = toLoad;
    state.counters["ms_longest_step"] = longest;  // while the overlay opens
    game.Run(2);
    MeasureFrames(state, game);
}
BENCHMARK(CampDrawn)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();
