#include "app/Stage.h"
#include "app/Options.h"
#include "app/record/Recording.h"
#include "engine/audio/Speakers.h"
#include "engine/system/Application.h"
#include "engine/time/GameClock.h"
#include <fmt/format.h>
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

Stage::Stage(const Options& options) : window(options.size, !options.headless) {}

// ---- in a window

std::future<std::unique_ptr<Stage>> Stage::Open(const Options& options) {
    setenv("XCOMPOSEFILE", "/dev/null", false);  // only for typing accents, and as slow to read as all content
    setenv("XKB_LOG_LEVEL", "critical", false);  // under Wayland, that file is reported as an error
    unsetenv("LIBGL_ALWAYS_INDIRECT");  // some guides to remote displays set it, but then the display would have to know OpenGL 3.3
    return std::async(std::launch::async, [options] {
        auto stage = std::make_unique<Stage>(options);
        stage->window.LetGo();
        return stage;
    });
}

static void PlayAloud(Application& game, Window& window, const Options& options) {
    Speakers speakers;
    Speakers::Set(&speakers);
    game.RunInWindow(window, options.seconds);
}

/// While the window opens, the game already does the part of its start that needs no picture.
void Stage::PlayInWindow(Application& game, std::future<std::unique_ptr<Stage>> opening, const Options& options) {
    constexpr std::chrono::microseconds moment(200);
    do game.Step(std::chrono::duration<double>(moment).count());
    while (game.IsHurried() && opening.wait_for(moment) != std::future_status::ready);
    auto stage = opening.get();
    stage->window.Take();
    stage->window.TellScreen();
    View::Set(&stage->view);
    PlayAloud(game, stage->window, options);
    if (game.WantsRestart()) stage->window.KeepPlace();
    if (!options.screenshot.empty()) stage->window.Save(options.screenshot);
    View::Set(nullptr);
}

// ---- headless

static void RecordSound(Application& game, const Options& options) {
    Recording recording;
    recording.Play(game, options.seconds.value_or(60));
    recording.Save(options.sound);
}

/// Prints what the system gives this program, and the part of it that the game and the graphics driver have allocated.
static void TellMemory() {
    double pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;  // all, and those in memory
    auto heap = mallinfo2();
    std::printf("memory: %.0f s, %.0f MB held, %.0f allocated\n", Time::Unscaled(), pages * double(sysconf(_SC_PAGESIZE)) / 1e6,
                double(heap.uordblks + heap.hblkhd) / 1e6);
    std::fflush(stdout);
}

/// For --memory: draws one picture in each second of play, as what is held depends on what was shown, and hardly on how often.
void Stage::MeasureMemory(Application& game, double seconds) {
    constexpr double every = 600;
    for (double next = every; Time::Unscaled() < seconds && !game.HasQuit();) {
        View::Set(nullptr);
        game.Run(1 - GameClock::longestFrame);
        View::Set(&view);
        game.StepToPicture(GameClock::longestFrame);
        if (Time::Unscaled() < next) continue;
        next += every;
        TellMemory();
    }
}

/// Only draws for the last picture, and from a second before it, so that smoke and light are already there.
void Stage::PlayToPicture(Application& game, const Options& options) {
    double unseen = options.seconds.value_or(60) - 1 - options.film / 10.;
    game.Run(unseen);
    View::Set(&view);
    game.Run(std::min(1.0, unseen + 1));
    Film(game, options);
}

void Stage::PlayUnseen(Application& game, const Options& options) {
    if (!options.sound.empty()) return RecordSound(game, options);
    if (!options.memory && options.screenshot.empty()) return game.Run(options.seconds.value_or(60));
    Stage stage(options);
    if (options.memory) stage.MeasureMemory(game, options.seconds.value_or(60));
    else stage.PlayToPicture(game, options);
    if (!options.screenshot.empty()) stage.window.Save(options.screenshot);
    View::Set(nullptr);
}

/// For --film: saves "fight-001.png" and so on before "fight.png", a tenth of a second apart.
void Stage::Film(Application& game, const Options& options) {
    for (int i = 1; i <= options.film; ++i) {
        game.Run(0.1);
        auto file = std::filesystem::path(options.screenshot);
        window.Save(file.replace_filename(fmt::format("{}-{:03}{}", file.stem().string(), i, file.extension().string())));
    }
}
