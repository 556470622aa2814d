// What a crowd of animated figures costs, drawn and without a window.
#include "bench/Frames.h"
#include "engine/data/Content.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/surroundings/Surroundings.h"
#include <benchmark/benchmark.h>

namespace {

ApplicationOptions GameOptions() { return {.seed = 7, .simulated = DateTime()}; }

void AddCrowd(int count) {
    const char* kinds[] = {"undead", "undead", "undead", "dog", "undead", "dragling", "undead", "sweller", "undead", "undead", "dragger", "brute"};
    for (int i = 0; i < count; ++i) {
        SceneObject& one = TheWorld().Create("Enemy");
        one.SetPosition({float(i * 37 % 76) / 10 - 3.8f, 0, 5 + float(i) * 40 / float(count)});
        one.SetDegrees({0, 180, 0});
        one.Add<FigureModel>().SetFigure(kinds[i % 12]);
        Animator& animator = one.Add<Animator>();
        animator.SetController(Statics<Content>().Find<AnimatorController>("Dead"));
        animator.SetBool("Running", true);
    }
}

/// 300 animated figures without a window.
void Unseen(benchmark::State& state) {
    Application game(GameOptions());
    AddCrowd(300);
    game.Run(1);
    for (auto _ : state) game.Step(1.0 / 30);
}
BENCHMARK(Unseen)->Unit(benchmark::kMicrosecond);

/// 150 figures on a street with its props, in 720 x 1280 pixels, also without a graphics card.
void Drawn(benchmark::State& state) {
    Application game(GameOptions());
    Surroundings::Show(Statics<Content>().Find<Landscape>("Street"));
    SceneObject& eye = TheWorld().Create("Eye");
    eye.SetPosition({0, 9, -9.2f});
    eye.SetDegrees({24.5f, 0, 0});
    eye.Add<Camera>();
    for (float x : {-1.7f, 0.f, 1.7f, 2.6f}) {
        SceneObject& one = TheWorld().Create("Ally");
        one.SetPosition({x, 0, 0});
        one.Add<FigureModel>().SetFigure("guard");
        one.Get<FigureModel>()->outlined = true;
    }
    AddCrowd(146);
    Window window(Screen::usualSize, false);
    View view(window);
    View::Set(&view);
    game.Run(1);
    MeasureFrames(state, game);
    View::Set(nullptr);
}
BENCHMARK(Drawn)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

}  // namespace
