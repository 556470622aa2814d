#include "engine/system/Application.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Speakers.h"
#include "engine/data/Content.h"
#include "engine/data/Streaming.h"
#include "engine/effect/LineEffect.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/JointFollower.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "engine/text/Texts.h"
#include "engine/time/GameClock.h"
#include "engine/time/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/motion/Skeleton.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/View.h"
#include "engine/view/camera/CameraBrain.h"
#include "engine/view/camera/Visibility.h"
#include "engine/view/surroundings/Surroundings.h"
#include <chrono>
#include <cmath>
#include <malloc.h>
#include <thread>

namespace {
struct Running {
    Application* application = nullptr;
};
}  // namespace

/// Also in content/startup/start.json. What players are told of a version is in content/ui/popups/.
constinit const std::string_view Application::version = "1.5.1";

Application& Application::Get() { return *Statics<Running>().application; }

static constexpr const char* aheadKey = "clock_ahead";

Application::Application(ApplicationOptions given) : options(std::move(given)) {
    Statics<Running>().application = this;
    auto& kept = Statics<PreferenceFile>().stores.plain;  // made first, so that it ends after everything that writes into it
    // Simulated time goes on where the player's data ended: else all timers in them would lie in the future.
    if (options.simulated) Statics<GameClock>().Simulate(std::max(*options.simulated, DateTime{kept.GetLong(PreferenceFile::clockKey)}));
    // Real time can't go on like that. But it stays as far ahead as earlier starts have set it (ApplicationOptions::away).
    std::int64_t ahead = (options.simulated ? 0 : kept.GetLong(aheadKey)) + options.away.ticks;
    if (!options.simulated && options.away.ticks) kept.SetLong(aheadKey, ahead);
    Statics<GameClock>().ShiftDevice({ahead});
    Random::Seed(options.seed ? options.seed : std::uint64_t(Time::DeviceNow().ticks));
    auto& texts = Statics<Texts>();  // before the content, which refers to them
    texts.Load(options.content);
    for (auto& problem : texts.GetProblems()) Log::Error("{}", problem);
    auto& content = Statics<Content>();
    AudioClip::AddAll(content);
    content.Load(options.content);
    for (auto& problem : content.GetProblems()) Log::Error("{}", problem);
    TheWorld();
    content.EnableAll();
}

Application::~Application() {
    isStepping = false;  // in case an exception has ended the frame: else Quit() would wait for its end
    Quit();
}

void Application::Step(double realSeconds) {
    World& world = TheWorld();
    auto& schedule = Statics<Schedule>();
    realSeconds = Statics<GameClock>().Advance(realSeconds);
    lastFrameAt = Time::SinceStart();
    isStepping = true;
    isHurried = false;

    // What comes from outside: loads, answers from the web, input.
    Streaming::Advance();
    Http::Advance();
    Statics<Input>().BeginFrame(framesToPicture);
    Statics<Pointer>().Advance();
    AudioSource::StepAll(realSeconds);

    world.RunFirstFrames();
    RunPhysics();

    world.RunFrames();
    schedule.Step(double(Time::Delta()), realSeconds);
    Statics<Tweens>().Step();

    // What moves by itself: animators, skeletal timelines, particles; then the cameras.
    Animator::StepAll();
    Skeleton::StepAll();
    JointFollower::ExpectMoves();
    ParticleEffect::StepAll();
    TrailEffect::StepAll();
    Surroundings::Get().Update(float(realSeconds));
    CameraBrain::UpdateAll();
    Canvas::HangAll();
    Statics<Visibility>().Update();

    world.RunAfterFrames();

    // Layout and drawing.
    Draw();
    if (Speakers* speakers = Speakers::Get()) speakers->Update();

    schedule.EndFrame();
    world.BuryDead();
    Statics<PreferenceFile>().EndFrame();
    isStepping = false;
    if (isLastFrame) Quit();
}

/// Counts the frames that are left anew before each one, since the one before it may have changed the pace.
void Application::StepToPicture(double realSeconds) {
    auto& clock = Statics<GameClock>();
    double left = std::min(realSeconds, GameClock::longestFrame);
    clock.AddHitch(realSeconds - left);
    do {
        framesToPicture = clock.CountFrames(left);
        double frame = left / framesToPicture;
        Step(frame);
        left -= frame;
    } while (framesToPicture > 1 && !hasQuit);
}

void Application::Draw() {
    View* view = View::Get();
    if (!view || !EndsWithPicture() || (isHurried && Time::SinceStart() - lastPictureAt < 1. / 60)) return;
    view->Draw();
    lastPictureAt = Time::SinceStart();
}

/// Runs one physics step a frame, as long as the frame, so that nothing judders. A long frame is split evenly.
void Application::RunPhysics() {
    constexpr float longest = 1.f / 30 + 1e-4f;
    float left = Time::Delta();
    if (left <= 0) return;
    int count = int(std::ceil(left / longest));
    Physics::BeginSteps();
    for (int i = 0; i < count; ++i) {
        Statics<GameClock>().BeginStep(left / float(count));
        TheWorld().RunSteps();
    }
    Physics::TellContacts();
    Statics<GameClock>().EndSteps();
}

void Application::Run(double seconds) {
    for (double left = std::ceil(seconds * 30 - 1e-6) / 30; left > 1e-9 && !hasQuit;) {
        double frame = left / Statics<GameClock>().CountFrames(left);
        Step(frame);
        left -= frame;
    }
}

void Application::RunInWindow(Window& window, std::optional<double> seconds) {
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    while (!hasQuit && (!seconds || Time::Unscaled() < *seconds)) {
        window.Poll(*this);
        if (hasQuit) return;  // the components have had their OnQuit(): no frame may follow
        auto now = Clock::now();
        double passed = std::chrono::duration<double>(now - std::exchange(last, now)).count();
        if (isPaused) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        } else if (IsBackLate()) {
            return Restart();
        } else {
            StepToPicture(passed);
            if (isHurried) std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }
}

void Application::LoadScene(std::string_view name) {
    auto load = Streaming::LoadScene(name);
    load.OnEnd([load] { if (!load.HasSucceeded()) Log::Error("{}", load.GetError()); });
    if (!isStepping) Streaming::Advance();
}

bool Application::IsBackLate() const {
    return options.longestPause && Time::SinceStart() - lastFrameAt > options.longestPause->TotalSeconds();
}

void Application::Pause(bool isNowPaused) {
    if (std::exchange(isPaused, isNowPaused) == isNowPaused) return;
    if (!isPaused && IsBackLate()) return Restart();
    TheWorld().TellPause(isNowPaused);
    if (isPaused) {
        Statics<Input>().CancelTouches();
        Statics<PreferenceFile>().CommitAndSync();  // the system may kill a hidden game at any time
        malloc_trim(0);                             // gives unused memory back to the system
    }
    if (Speakers* speakers = Speakers::Get()) speakers->Pause(isNowPaused);
}
void Application::Focus(bool hasFocus) { TheWorld().TellFocus(hasFocus); }

/// Within a frame, only marks it as the last one: components that run later in it still need all others, and might save wrong values
/// without them.
void Application::Quit() {
    if (isStepping) {
        isLastFrame = true;
        return;
    }
    if (std::exchange(hasQuit, true)) return;
    TheWorld().TellQuit();
    if (options.simulated) Preferences::Plain().SetLong(PreferenceFile::clockKey, Time::DeviceNow().ticks);
    Statics<PreferenceFile>().CommitAndSync();
    hasEnded = true;
}
