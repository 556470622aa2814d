#include "app/Options.h"
#include "app/Plan.h"
#include "app/console/AllCommands.h"
#include "app/console/HandleHotkeys.h"
#include "app/player/Autoplay.h"
#include "app/record/Diary.h"
#include "app/record/Looks.h"
#include "app/record/Recording.h"
#include "app/record/Summary.h"
#include "app/record/Unseen.h"
#include "engine/audio/Speakers.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/services/Consent.h"
#include "engine/services/Reports.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Button.h"
#include "engine/ui/layout/ScreenCheck.h"
#include "engine/ui/look/Theme.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include "game/level/sheet/LevelsSheetImporter.h"
#include "game/startup/intro/BuildScenes.h"
#include <fmt/format.h>
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <future>

/// Where the player's progress lives unless a switch says otherwise.
static std::filesystem::path DefaultData() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder) return std::filesystem::path(folder) / "ashwalk";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/ashwalk";
}

static int CheckContent(Application&) {
    auto& content = Statics<Content>();
    auto& texts = Statics<Texts>();
    auto problems = content.GetProblems();
    ContentCheck check = content.Check();
    for (auto& more : {texts.GetProblems(), texts.GetFlaws(), Theme::Get().GetProblems(), check.GetProblems(), Figures().Check(), AudioClip::GetProblems(), ScreenCheck().Run()})
        problems.insert(problems.end(), more.begin(), more.end());
    for (auto& wires : check.ListEmptyWires()) std::printf("empty everywhere: %s\n", wires.c_str());
    for (auto& problem : problems) std::printf("%s\n", problem.c_str());
    std::printf("%zu mistakes in the content\n", problems.size());
    return !problems.empty();
}

static void PlayAloud(Application& game, Window& window, const Options& options) {
    Speakers speakers;
    Speakers::Set(&speakers);
    game.RunInWindow(window, options.seconds);
}

static void RecordSound(Application& game, const Options& options) {
    Recording recording;
    recording.Play(game, options.seconds.value_or(60));
    recording.Save(options.sound);
}

/// "fight.png" becomes "fight-001.png" and so on, a tenth of a second apart: laid side by side, they show a movement.
static void Film(Application& game, const Window& window, const Options& options) {
    for (int i = 1; i <= options.film; ++i) {
        game.Run(0.1);
        auto file = std::filesystem::path(options.screenshot);
        window.Save(file.replace_filename(fmt::format("{}-{:03}{}", file.stem().string(), i, file.extension().string())));
    }
}

namespace {
/// What the player looks at. Graphics drivers take as long to begin as the game does: it opens on a thread of its own.
struct Stage {
    Window window;
    View view{window};

    explicit Stage(const Options& options) : window(options.size, !options.headless) {}
    static std::future<std::unique_ptr<Stage>> Open(const Options& options) {
        setenv("XCOMPOSEFILE", "/dev/null", false);  // how accents are typed: nobody types here, and reading it takes as long as all of the content
        return std::async(std::launch::async, [options] {
            auto stage = std::make_unique<Stage>(options);
            stage->window.LetGo();
            return stage;
        });
    }
};
}  // namespace

/// Headless, a picture is only drawn when somebody wants one: the last second, because light and smoke need a past.
static void PlayUnseen(Application& game, const Options& options) {
    if (!options.sound.empty()) return RecordSound(game, options);
    if (options.screenshot.empty()) return game.Run(options.seconds.value_or(60));
    Stage stage(options);
    double unseen = options.seconds.value_or(60) - 1 - options.film / 10.;
    game.Run(unseen);
    View::Set(&stage.view);
    game.Run(std::min(1.0, unseen + 1));
    Film(game, stage.window, options);
    stage.window.Save(options.screenshot);
    View::Set(nullptr);
}

/// Until there is a window, the game goes on as far as nobody has to see it.
static void PlayInWindow(Application& game, std::future<std::unique_ptr<Stage>> opening, const Options& options) {
    constexpr std::chrono::microseconds moment(200);
    do game.Step(std::chrono::duration<double>(moment).count());
    while (game.IsHurried() && opening.wait_for(moment) != std::future_status::ready);
    auto stage = opening.get();
    stage->window.Take();
    View::Set(&stage->view);
    PlayAloud(game, stage->window, options);
    if (!options.screenshot.empty()) stage->window.Save(options.screenshot);
    View::Set(nullptr);
}

/// The language of the device, or of the switch. What the player chose once comes later, with his settings.
static void BeginWithLanguage(const Options& options) {
    auto code = std::ranges::find(Texts::codes, options.language);
    if (code != Texts::codes.end()) Statics<Texts>().SetLanguage(Language(code - Texts::codes.begin()));
    else if (!options.headless) Statics<Texts>().SetLanguage(Texts::GetDeviceLanguage());
}

/// As a player would: only what a finger reaches, if need be by scrolling. Besides names there are pixels of the picture, "360:640",
/// and ways for the finger, "360:640-360:200".
static bool PressButton(const std::string& name) {
    float x = 0, y = 0, toX = 0, toY = 0, height = Screen::GetSize().y;
    int read = std::sscanf(name.c_str(), "%f:%f-%f:%f", &x, &y, &toX, &toY);
    if (read == 2) return Hand::Get().TapAt({x, height - y}), true;
    if (read == 4) return Hand::Get().Drag({x, height - y}, {toX, height - toY}), true;
    Button* wanted = Hand::FindButton(name);
    if (!wanted || Hand::Get().Tap(wanted->GetObject())) return wanted;
    Log::Error("\"{}\" can't be touched: it {}", name, Hand::WhyNot(wanted->GetObject()));
    return true;
}

static std::unique_ptr<LevelsSheetImporter> PlaySheet(const std::string& file) {
    if (file.empty()) return nullptr;
    std::string text{std::istreambuf_iterator(std::ifstream(file).rdbuf()), {}};
    auto sheet = std::make_unique<LevelsSheetImporter>(text);
    sheet->PlayOnRoad();
    return sheet;
}

/// True if the player wants to begin again: he has chosen another language.
static bool RunGame(const Options& options, const ApplicationOptions& setup) {
    std::future<std::unique_ptr<Stage>> stage;
    if (!options.headless) stage = Stage::Open(options);
    Application game(setup);
    Statics<Screen>().SetSize(options.size);  // also where no window opens
    BeginWithLanguage(options);
    auto sheet = PlaySheet(options.levels);
    if (options.reports) Reports::WriteTo(setup.data);
    bool isPlanned = options.autoplay || !options.press.empty() || !options.command.empty();
    if (isPlanned) Statics<ConsentService>().AnswerForPlayer();  // nobody sits there to read the terms
    game.LoadScene(options.scene.empty() ? BuildScenes::GetFirst() : options.scene);

    Summary summary;
    Ref<Unseen> unseen = options.unseen ? &Unseen::Begin() : nullptr;
    if (options.diary) Diary::Begin();
    if (options.looks) Looks::Begin();
    if (options.autoplay) Autoplay::Begin(options.habits);
    if (options.developer) HandleHotkeys::Begin();
    if (!options.press.empty()) Plan::Begin(options.press, PressButton);
    if (!options.command.empty()) Plan::Begin(options.command, [](const std::string& text) { return AllCommands::Run(text), true; });
    auto start = std::chrono::steady_clock::now();
    if (options.headless) PlayUnseen(game, options);
    else PlayInWindow(game, std::move(stage), options);
    if (options.summary) summary.Print(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    if (unseen) unseen->Print();
    return game.WantsRestart() && !options.headless;
}

int main(int count, char** words) try {
    std::string problem;
    auto options = Options::Read({words + 1, words + count}, problem);
    if (options && !options->language.empty() && !Contains(Texts::codes, options->language))
        problem = "there are no texts in \"" + options->language + "\"", options.reset();
    if (!options) return std::fprintf(stderr, "%s\n(see --help)\n", problem.c_str()), 2;
    if (options->help) return std::fputs(Options::GetHelp().c_str(), stdout), 0;

    ApplicationOptions setup;
    setup.seed = options->seed;
    setup.away = TimeSpan::FromHours(options->away);
    if (options->headless || options->checkContent) setup.simulated = DateTime::Parse("2026-01-05T08:00:00");
    if (options->checkContent) {
        Application game(setup);
        return CheckContent(game);
    }
    bool isPlayer = !options->headless && !options->autoplay;  // nobody else plays on with his progress
    setup.data = options->data.empty() && isPlayer ? DefaultData() : std::filesystem::path(options->data);
    if (isPlayer) setup.longestPause = TimeSpan::FromMinutes(30);
    if (isPlayer && !options->developer && options->command.empty()) Log::SetLeast(Severity::Warning);  // his terminal only says what concerns him
    if (options->reports && setup.data.empty()) return std::fputs("--reports writes into the data folder: say which one, --data DIR\n", stderr), 2;
    if (!options->sound.empty() && (!options->headless || !options->screenshot.empty()))
        return std::fputs("--sound records a headless game, and none that is drawn: leave --screenshot to another one\n", stderr), 2;
    while (RunGame(*options, setup)) setup.away = {};
    return Log::CountErrors() > 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "Ashwalk can't go on: %s\n", error.what());
    return 1;
}
