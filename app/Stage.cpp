#include "app/Stage.h"
#include "app/Options.h"
#include "app/record/Recording.h"
#include "engine/audio/Speakers.h"
#include "engine/system/Application.h"
#include <fmt/format.h>
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>

Stage::Stage(const Options& options) : window(options.size, !options.headless) {}

// ---- in a window

std::future<std::unique_ptr<Stage>> Stage::Open(const Options& options) {
    setenv("XCOMPOSEFILE", "/dev/null", false);  // only for typing accents, and as slow to read as all content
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

/// Plays a headless game. Only draws for a screenshot, and then from a second before it, so that smoke and light are already
/// there.
void Stage::PlayUnseen(Application& game, const Options& options) {
    if (!options.sound.empty()) return RecordSound(game, options);
    if (options.screenshot.empty()) return game.Run(options.seconds.value_or(60));
    Stage stage(options);
    double unseen = options.seconds.value_or(60) - 1 - options.film / 10.;
    game.Run(unseen);
    View::Set(&stage.view);
    game.Run(std::min(1.0, unseen + 1));
    stage.Film(game, options);
    stage.window.Save(options.screenshot);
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
