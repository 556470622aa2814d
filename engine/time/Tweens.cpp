/*
 * Moves tweens, delayed calls and sequences on once a frame. Step() gives each run its clock's
 * time; Advance() waits for the delay, begins the run and then shows a value or moves a sequence's
 * steps on. Tweens inside a sequence are shown by it through ShowInStep(), so Step() passes over
 * them. A run that ends is only marked: Sweep() frees its place when `busy` is 0, and raises its
 * life so that old handles find nothing.
 */
#include "engine/time/Tweens.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include <cmath>
#include <numbers>

static constexpr double tolerance = 1e-4;  // thirty frames of 1/30 s make a second
// As a time it means the end, whatever the length; as a length, one that isn't reached or isn't
// known yet.
static constexpr double always = std::numeric_limits<double>::infinity();

namespace {
// Counts down after a throw, too; otherwise Sweep() would never free anything again.
struct Busy {
    int& count;
    explicit Busy(int& count) : count(count) { ++count; }
    ~Busy() { --count; }
};
}  // namespace

Tween Tweens::Add(const Object* whose, float seconds, Clock clock) {
    if (free.empty()) Sweep();
    if (free.empty()) {
        free.push_back(std::uint32_t(runs.size()));
        runs.emplace_back();
    }
    Tween tween;
    tween.place = free.back();
    free.pop_back();
    Run& run = runs[tween.place];
    tween.life = run.life;
    run.isOver = false;
    run.whose = whose->id;
    run.seconds = seconds;
    run.clock = clock;
    order.push_back(tween.place);
    return tween;
}

TweenRun* Tweens::Find(const Tween& tween) {
    if (!tween.life || tween.place >= runs.size()) return nullptr;
    Run& run = runs[tween.place];
    return run.life == tween.life && !run.isOver ? &run : nullptr;
}

void Tweens::Step() {
    // In the order of Clock's values, which index it.
    const double passed[] = {double(Time::Delta()), double(Time::UnscaledDelta())};
    for (std::size_t i = 0, count = order.size(); i < count; ++i) {  // tweens that are added meanwhile begin in the next frame
        Busy now(busy);
        Run& run = runs[order[i]];
        if (run.isOver || run.isStep) continue;
        try {
            Advance(run, passed[int(run.clock)]);
        } catch (...) {
            Log::Error("a tween failed and ends: {}", MessageOf(std::current_exception()));
            End(run);
        }
    }
    Sweep();
}

void Tweens::Sweep() {
    // `busy` is asked first, so hasOver stays set for a later call.
    if (busy || !std::exchange(hasOver, false)) return;
    std::erase_if(order, [&](std::uint32_t place) {
        if (!runs[place].isOver) return false;
        std::uint32_t life = runs[place].life + 1;
        runs[place] = Run();
        runs[place].life = life;
        free.push_back(place);
        return true;
    });
}

void Tweens::Advance(Run& run, double seconds) {
    if (!Lives::IsAlive(run.whose)) return End(run);
    if (seconds <= 0) return;
    run.time += seconds;
    double time = run.time - double(run.delay);
    if (time < -tolerance) return;
    if (!run.hasBegun) Begin(run);
    if (run.isOver) return;
    bool isDone;
    if (run.steps.empty()) {
        isDone = time >= run.GetLength() - tolerance;
        Show(run, time);
    } else {
        // In the frame in which the delay ends only the rest counts: with a delay of 0.5 s,
        // run.time going from 0.48 to 0.52 leaves 0.02 s.
        isDone = AdvanceSteps(run, std::min(time, seconds));
    }
    if (!run.isOver) Tell(run, Tween::Update);
    if (isDone && !run.isOver) Complete(run);
}

// Axes are bits: XZ is 5, so x and z come from `value` and y from `others`. w is no axis and comes
// from `value`.
static Vector4 Only(Axes axes, const Vector4& value, const Vector4& others) {
    auto has = [&](Axes axis) { return (int(axes) & int(axis)) != 0; };
    return {has(Axes::X) ? value.x : others.x, has(Axes::Y) ? value.y : others.y, has(Axes::Z) ? value.z : others.z, value.w};
}

void Tweens::Begin(Run& run) {
    // Set first, or CompleteNow() in an OnStart handler would begin the run again.
    run.hasBegun = true;
    if (run.get && !run.hasFrom) run.from = run.get();
    if (run.way != TweenWay::Straight)  // if another one swings the object already, both rest where that one began
        for (std::uint32_t place : order)
            if (Run& other = runs[place]; &other != &run && !other.isOver && other.hasBegun && other.whose == run.whose &&
                                          other.way != TweenWay::Straight &&
                                          (other.way == TweenWay::PunchScale) == (run.way == TweenWay::PunchScale))
                run.from = other.from;
    // Axes that are left out add no distance: from x 0 to 10 at speed 5 takes 2 s.
    if (run.speed > 0) run.seconds = glm::length(Only(run.axes, run.to, run.from) - run.from) / run.speed;
    Tell(run, Tween::Start);
}

/// The direction of one swing of a shake: about the opposite of the one before, and the same in every run.
static Vector4 DirectionOfSwing(int swing) {
    // From -1 to 1, mixed from the swing and the salt alone, so a shake needs no stored state.
    auto chance = [&](unsigned salt) {
        unsigned mixed = (unsigned(swing) * 2654435761u) ^ (salt * 2246822519u);
        mixed = (mixed ^ (mixed >> 15)) * 2246822519u;
        return float((mixed ^ (mixed >> 13)) & 0xffff) / 32767.5f - 1;
    };
    float angle = std::numbers::pi_v<float> * (float(swing) + chance(1) / 2);
    return {std::cos(angle), std::sin(angle), chance(2), 0};
}

/// Where a punch or shake is, in shares of its strength: peaks that grow smaller, with smooth ways between them.
static Vector4 SwingAt(const TweenRun& run, float share) {
    // Zero at both ends, so the object comes to rest where it began. Three swings of a punch with
    // elasticity 1 peak at 1 and -0.5; share 0.5 lies halfway between them, at 0.25.
    auto peak = [&](int swing) {
        if (swing <= 0 || swing >= run.swings) return Vector4(0);
        float height = 1 - float(swing - 1) / float(run.swings - 1);
        if (run.way == TweenWay::Shake) return DirectionOfSwing(swing) * height;
        return Vector4(swing % 2 ? height : -height * run.elasticity);
    };
    float at = share * float(run.swings);
    int swing = int(at);
    return glm::mix(peak(swing), peak(swing + 1), Evaluate(Ease::InOutSine, at - float(swing)));
}

/// Sets the value for a time, which counts from the end of the delay.
void Tweens::Show(const Run& run, double time) {
    if (!run.set) return;
    double rounds = run.seconds > 0 ? std::max(time, 0.0) / double(run.seconds) : always;
    bool isAtEnd = time >= run.GetLength() - tolerance;
    if (isAtEnd || rounds == always) rounds = std::max(run.loops, 1);
    // The end counts as a full last round, not as an empty new one: with 3 rounds of 2 s, 5 s is
    // round 2, share 0.5, and 6 s is round 2, share 1.
    double round = isAtEnd ? rounds - 1 : std::floor(rounds);
    float share = float(rounds - round);
    if (run.loopKind == Loops::Yoyo && std::fmod(round, 2) == 1) share = 1 - share;
    if (run.way != TweenWay::Straight) return Write(run, run.from + run.to * SwingAt(run, share));
    if (share == 1 && !run.curve) return Write(run, run.to);  // exactly
    Write(run, glm::mix(run.from, run.to, run.curve ? run.curve->At(share) : Evaluate(run.ease, share)));
}

void Tweens::Write(const Run& run, Vector4 value) {
    // Read anew at each write, so other code can move the other axes meanwhile.
    if (run.axes != Axes::XYZ) value = Only(run.axes, value, run.get());
    run.set(value);
}

/// Moves a sequence on by `left` seconds. True when its last round is over.
bool Tweens::AdvanceSteps(Run& run, double left) {
    double roundLength = 1;  // an endless sequence that takes no time waits for the next frame after each round
    for (;;) {
        const TweenStep& step = run.steps[run.step];
        bool isBack = run.GoesBack();
        // On the way back stepTime falls from the step's length to 0.
        run.stepTime += isBack ? -left : left;
        double length = ShowStep(step, run.stepTime);
        roundLength += length;
        if (run.isOver || (isBack ? run.stepTime > tolerance : run.stepTime < length - tolerance)) return false;
        // What the step didn't need goes to the next: 0.28 s plus 0.04 in a step of 0.3 leaves
        // 0.02.
        left = std::max(0.0, isBack ? -run.stepTime : run.stepTime - length);
        if (!isBack && step.call && step.call.IsAlive()) step.call();
        if (run.isOver) return false;

        bool isRoundOver = isBack ? run.step == 0 : run.step + 1 == run.steps.size();
        if (!isRoundOver) {
            run.step += isBack ? -1 : 1;
        } else {
            if (++run.round == run.loops) return true;
            if (run.loopKind == Loops::Restart) run.step = 0;
            if (std::exchange(roundLength, 0) <= 0) return false;
        }
        run.stepTime = run.GoesBack() ? ShowStep(run.steps[run.step], always) : 0;
    }
}

/// Shows a step at a time since its beginning, and returns how long the step takes.
double Tweens::ShowStep(const TweenStep& step, double time) {
    // A tween that was killed or lost its object adds nothing, so the sequence doesn't wait for
    // it.
    double length = step.seconds;
    for (const Tween& tween : step.tweens)
        if (Run* run = Find(tween); run && Lives::IsAlive(run->whose)) length = std::max(length, ShowInStep(*run, time));
    return length;
}
double Tweens::ShowInStep(Run& run, double time) {
    time -= double(run.delay);
    // With a speed the duration is unknown until Begin(), so the step mustn't end yet.
    if (!run.hasBegun && time < 0) return run.speed > 0 ? always : double(run.delay) + run.GetLength();
    if (!run.hasBegun) Begin(run);
    Show(run, time);
    Tell(run, Tween::Update);
    bool isPast = time >= run.GetLength() - tolerance;
    // Once in each pass: isPast stays set while longer neighbours run on, and is cleared when the
    // time falls below the end again.
    if (isPast && !std::exchange(run.isPast, isPast)) Tell(run, Tween::Complete);
    run.isPast = isPast;
    return double(run.delay) + run.GetLength();
}

void Tweens::Tell(Run& run, Tween::Moment moment) {
    auto& handler = run.moments[moment];
    if (!handler || !handler.IsAlive()) return;
    // Keeps Sweep() from resetting the run, and this handler with it, during the call.
    Busy now(busy);
    handler();
}

void Tweens::Complete(Run& run) {
    // Ended first, so that a Kill() or CompleteNow() in a handler finds nothing and no handler is
    // called twice.
    End(run);
    Tell(run, Tween::Complete);
    Tell(run, Tween::End);
}
void Tweens::Kill(Run& run) {
    End(run);
    Tell(run, Tween::End);
}
void Tweens::End(Run& run) {
    run.isOver = hasOver = true;
    for (auto& step : run.steps)
        for (const Tween& tween : step.tweens)
            if (Run* part = Find(tween)) part->isOver = true;
}
void Tweens::CompleteNow(Run& run) {
    if (run.loops < 0) return Kill(run);
    if (!run.hasBegun) Begin(run);
    if (run.isOver) return;
    // An endless time carries a sequence through the steps that are left, and their calls are made
    // on the way.
    if (run.steps.empty()) Show(run, always);
    else AdvanceSteps(run, always);
    if (!run.isOver) Complete(run);
}
