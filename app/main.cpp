#include "app/CheckContent.h"
#include "app/Options.h"
#include "app/Plan.h"
#include "app/Stage.h"
#include "app/console/AllCommands.h"
#include "app/console/HandleHotkeys.h"
#include "app/player/Autoplay.h"
#include "app/player/Child.h"
#include "app/player/Mischief.h"
#include "app/record/Diary.h"
#include "app/record/Looks.h"
#include "app/record/Misfits.h"
#include "app/record/Summary.h"
#include "app/record/Unseen.h"
#include "engine/input/Input.h"
#include "engine/services/Consent.h"
#include "engine/services/Reports.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/view/Screen.h"
#include "game/level/sheet/LevelsSheetImporter.h"
#include "game/startup/intro/BuildScenes.h"
#include <SDL2/SDL_messagebox.h>
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <malloc.h>
#include <pwd.h>
#include <unistd.h>

/// The folder that an environment variable names, or null. A relative one counts as none: progress would be saved wherever the game was started.
static const char* FolderIn(const char* variable) {
    const char* folder = std::getenv(variable);
    return folder && *folder == '/' ? folder : nullptr;
}

/// Sets HOME if it names no folder, as for a service.
static void FindHome() {
    const passwd* player = FolderIn("HOME") ? nullptr : getpwuid(getuid());
    if (player) setenv("HOME", player->pw_dir, true);
}

/// The folder of the player's progress, unless --data names another one.
static std::filesystem::path DefaultData() {
    if (const char* folder = FolderIn("XDG_DATA_HOME")) return std::filesystem::path(folder) / "ashwalk";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/ashwalk";
}

/// Starts in the device's language, or that of --language. The one that the player chose is loaded later, with the settings.
static void BeginWithLanguage(const Options& options) {
    auto code = std::ranges::find(Texts::codes, options.language);
    if (code != Texts::codes.end()) Statics<Texts>().SetLanguage(Language(code - Texts::codes.begin()));
    else if (!options.headless) Statics<Texts>().SetLanguage(Texts::GetDeviceLanguage());
}

/// For --press: taps a button as a player would, only if a finger can reach it, after scrolling if need be. Instead of a name it
/// also takes a pixel of the picture, "360:640", or a drag, "360:640-360:200".
static bool PressButton(const std::string& name) {
    float x = 0, y = 0, toX = 0, toY = 0, height = Screen::GetSize().y;
    int read = std::sscanf(name.c_str(), "%f:%f-%f:%f", &x, &y, &toX, &toY);
    if (read == 2) {
        Hand::Get().TapAt({x, height - y});
        return true;
    }
    if (read == 4) {
        Hand::Get().Drag({x, height - y}, {toX, height - toY});
        return true;
    }
    if (name == "Escape") {
        Statics<Input>().PressKey(name);
        Statics<Input>().ReleaseKey(name);
        return true;
    }
    Button* wanted = Hand::FindButton(name);
    if (!wanted || Hand::Get().Tap(wanted->GetObject())) return wanted;
    Log::Error("\"{}\" can't be touched: it {}", name, Hand::WhyNot(wanted->GetObject()));
    return true;
}

static std::unique_ptr<LevelsSheetImporter> PlaySheet(const std::string& file) {
    if (file.empty()) return nullptr;
    std::ifstream source(file);
    if (!source) throw std::runtime_error("the levels can't be read from " + file);
    std::string text{std::istreambuf_iterator(source), {}};
    auto sheet = std::make_unique<LevelsSheetImporter>(text);
    sheet->PlayOnRoad();
    return sheet;
}

static void BeginHelpers(const Options& options) {
    if (options.diary) Diary::Begin();
    if (options.looks) Looks::Begin();
    if (options.misfits) Misfits::Begin();
    if (options.autoplay) Autoplay::Begin(options.habits);
    if (options.child) Child::Begin();
    if (options.developer) HandleHotkeys::Begin();
    if (!options.press.empty()) Plan::Begin(options.press, PressButton);
    if (!options.command.empty()) Plan::Begin(options.command, [](const std::string& text) { AllCommands::Run(text); return true; });
}

/// Runs one game. True if it has to start again, for example because the player has chosen another language.
static bool RunGame(Options& options, const ApplicationOptions& setup) {
    std::future<std::unique_ptr<Stage>> stage;
    if (!options.headless) stage = Stage::Open(options);
    Application game(setup);
    Statics<Screen>().SetSize(options.size.value_or(Screen::usualSize));  // also for a headless game
    BeginWithLanguage(options);
    auto sheet = PlaySheet(options.levels);
    if (options.reports) Reports::WriteTo(setup.data);
    bool isPlanned = options.autoplay || options.child || !options.press.empty() || !options.command.empty();
    if (isPlanned) Statics<ConsentService>().AnswerForPlayer();  // no person is there to accept the terms
    game.LoadScene(options.scene.empty() ? BuildScenes::GetFirst() : options.scene);

    Summary summary;
    Ref<Unseen> unseen = options.unseen ? &Unseen::Begin() : nullptr;
    BeginHelpers(options);
    auto start = std::chrono::steady_clock::now();
    if (options.headless) Stage::PlayUnseen(game, options);
    else Stage::PlayInWindow(game, std::move(stage), options);
    if (options.summary) summary.Print(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    if (unseen) unseen->Print();
    if (options.seconds) *options.seconds = std::max(0., *options.seconds - Time::Unscaled());
    return game.WantsRestart() && (options.child || !options.headless);
}

static ApplicationOptions GetSetup(const Options& options) {
    ApplicationOptions setup;
    setup.seed = options.seed;
    setup.away = TimeSpan::FromHours(options.away);
    setup.data = options.data.empty() && options.IsPlayer() ? DefaultData() : std::filesystem::path(options.data);  // only a person continues it
    if (options.headless) setup.simulated = DateTime::Parse("2026-01-05T08:00:00");
    if (options.IsPlayer()) setup.longestPause = TimeSpan::FromMinutes(30);
    return setup;
}

/// For --mischief: plays the games and prints what the Books find. True if that is nothing. Only a single game shows its log.
static bool PlayMischief(const Options& options) {
    Books books;
    std::optional<LogCapture> quiet;
    if (options.mischief > 1) quiet.emplace();
    auto data = std::filesystem::temp_directory_path() / fmt::format("ashwalk-mischief-{}", getpid());
    for (std::uint64_t seed = options.seed, end = seed + std::uint64_t(options.mischief); seed < end; ++seed) try {
        Mischief::Play(seed, data, books);
    } catch (const std::exception& error) {
        throw std::runtime_error(fmt::format("seed {}: {}", seed, error.what()));
    }
    if (options.summary) books.Print();
    auto faults = books.FindFaults();
    for (auto& fault : faults) std::printf("%s\n", fault.c_str());
    std::printf("mischief: %d games, %zu findings\n", options.mischief, faults.size());
    return faults.empty();
}

/// Does what the options ask for, and returns the program's exit code.
static int Run(Options& options) {
    if (options.checkContent) return !CheckContent(options.unseen);
    if (options.mischief) return !PlayMischief(options);
    if (options.IsPlayer() && !options.developer && options.command.empty()) Log::SetLeast(Severity::Warning);  // no log of what happens
    ApplicationOptions setup = GetSetup(options);
    while (RunGame(options, setup)) {
        setup.away = {};
        malloc_trim(0);  // returns the last game's memory to the system
    }
    return Log::CountErrors() > 0;
}

int main(int count, char** words) {
    FindHome();
    std::string problem;
    auto options = Options::Read({words + 1, words + count}, problem);
    if (!options) {
        std::fprintf(stderr, "%s\n(see --help)\n", problem.c_str());
        return 2;
    }
    if (options->help) {
        std::fputs(Options::GetHelp().c_str(), stdout);
        return 0;
    }
    try {
        return Run(*options);
    } catch (const std::exception& error) {
        std::string why = fmt::format("Ashwalk can't go on: {}", error.what());
        std::fprintf(stderr, "%s\n", why.c_str());
        if (options->IsPlayer()) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Ashwalk", why.c_str(), nullptr);  // a double click shows no terminal
        return 1;
    }
}
