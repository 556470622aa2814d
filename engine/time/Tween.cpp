/*
 * Makes tweens, delayed calls and sequences by filling in a TweenRun that AllTweens() keeps, and
 * gives out Tween handles to it. StartAny() stores how the value is read and written. Options and
 * control go through Edit(), which looks the run up anew and does nothing once it has ended. A
 * sequence is a run, too: its steps hold the handles of other runs, which it then drives.
 */
#include "engine/time/Tween.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Tweens.h"

static Tweens& AllTweens() { return Statics<Tweens>(); }
static Vector4 Widen(Vector3 value) { return {value, 0}; }

Tween Tween::StartAny(const Object* whose, std::function<Number()> get, std::function<void(const Number&)> set, Number to,
                      float seconds, Clock clock) {
    Tween tween = AllTweens().Add(whose, seconds, clock);
    // The run was added just now, so Find() can't return null, and the deque it lives in keeps the
    // reference valid.
    TweenRun& run = *AllTweens().Find(tween);
    run.get = std::move(get);
    run.set = std::move(set);
    run.to = to;
    return tween;
}

Tween Tween::Move(SceneObject& object, Vector3 to, float seconds, Clock clock) {
    return StartAny(&object, [&object] { return Widen(object.GetPosition()); },
                    [&object](const Number& at) { object.SetPosition(at); }, Widen(to), seconds, clock);
}
Tween Tween::MoveLocally(SceneObject& object, Vector3 to, float seconds, Clock clock) {
    return StartAny(&object, [&object] { return Widen(object.GetLocalPosition()); },
                    [&object](const Number& at) { object.SetLocalPosition(at); }, Widen(to), seconds, clock);
}
Tween Tween::Turn(SceneObject& object, Vector3 to, float seconds, Clock clock) {
    return StartAny(&object, [&object] { return Widen(object.GetLocalDegrees()); },
                    [&object](const Number& at) { object.SetLocalDegrees(at); }, Widen(to), seconds, clock);
}
Tween Tween::Scale(SceneObject& object, Vector3 to, float seconds, Clock clock) {
    return StartAny(&object, [&object] { return Widen(object.GetLocalScale()); },
                    [&object](const Number& at) { object.SetLocalScale(at); }, Widen(to), seconds, clock);
}

// Only for a tween that was added just now, as Find() isn't checked. `to` becomes a strength
// instead of a destination: Show() scales it with SwingAt() and adds it to the start.
Tween& Tween::Swing(TweenWay way, int swingsASecond, float elasticity) {
    TweenRun& run = *AllTweens().Find(*this);
    run.way = way;
    // 0.3 s at 10 swings a second make 3. At least 2, since SwingAt() divides by swings - 1.
    run.swings = std::max(2, int(std::lround(run.seconds * float(swingsASecond))));
    run.elasticity = elasticity;
    return *this;
}
Tween Tween::PunchScale(SceneObject& object, Vector3 by, float seconds, Clock clock, int swingsASecond, float elasticity) {
    return Scale(object, by, seconds, clock).Swing(TweenWay::PunchScale, swingsASecond, elasticity);
}
Tween Tween::PunchPosition(SceneObject& object, Vector3 by, float seconds, Clock clock, int swingsASecond, float elasticity) {
    return MoveLocally(object, by, seconds, clock).Swing(TweenWay::PunchPosition, swingsASecond, elasticity);
}
Tween Tween::Shake(SceneObject& object, Vector3 strength, float seconds, Clock clock, int swingsASecond) {
    return MoveLocally(object, strength, seconds, clock).Swing(TweenWay::Shake, swingsASecond, 1);
}

template <class Act>
Tween& Tween::Edit(Act act) {
    if (TweenRun* run = AllTweens().Find(*this)) act(*run);
    return *this;
}
Tween& Tween::SetEase(Ease ease) { return Edit([&](TweenRun& run) { run.ease = ease; }); }
// The run keeps its own Curve, which wins over an Ease, whichever was set last.
Tween& Tween::SetEase(const Curve& curve) {
    return Edit([&](TweenRun& run) { run.curve = std::make_shared<const Curve>(curve); });
}
Tween& Tween::SetDelay(float seconds) { return Edit([&](TweenRun& run) { run.delay = seconds; }); }
Tween& Tween::SetAxes(Axes axes) { return Edit([&](TweenRun& run) { run.axes = axes; }); }
// Begin() works out the duration from this, as the distance is known only then.
Tween& Tween::SetSpeed(float aSecond) { return Edit([&](TweenRun& run) { run.speed = aSecond; }); }
Tween& Tween::SetLoops(int count, Loops kind) {
    return Edit([&](TweenRun& run) { run.loops = count; run.loopKind = kind; });
}
// Writes at once, even with a delay ahead, and hasFrom keeps Begin() from reading the value again.
// SetAxes() has to come before it, or the jump sets all three axes.
Tween& Tween::SetFrom(Vector3 from) {
    return Edit([&](TweenRun& run) {
        run.from = Widen(from);
        run.hasFrom = true;
        AllTweens().Write(run, run.from);
    });
}
Tween& Tween::On(Moment moment, Handler<> handler) {
    return Edit([&](TweenRun& run) { run.moments[moment] = std::move(handler); });
}

// A run whose object is gone stays until a step notices, so the owner is asked, too.
bool Tween::IsRunning() const {
    TweenRun* run = AllTweens().Find(*this);
    return run && Lives::IsAlive(run->whose);
}
void Tween::Kill() { Edit([](TweenRun& run) { AllTweens().Kill(run); }); }
void Tween::CompleteNow() { Edit([](TweenRun& run) { AllTweens().CompleteNow(run); }); }

template <class Act>
void Tweens::Each(const Object* whose, Act act) {
    // Handlers may add tweens meanwhile: the deque keeps `run` valid, and the count taken first
    // leaves out new places at its end.
    for (std::size_t i = 0, count = runs.size(); i < count; ++i)
        if (Run& run = runs[i]; !run.isOver && run.whose == whose->id) act(run);
}
bool Tween::IsAnyRunning(const Object* whose) {
    bool isAny = false;
    AllTweens().Each(whose, [&](auto&) { isAny = true; });
    return isAny;
}
void Tween::KillAll(const Object* whose) { AllTweens().Each(whose, [](TweenRun& run) { AllTweens().Kill(run); }); }
void Tween::CompleteAll(const Object* whose) {
    AllTweens().Each(whose, [](TweenRun& run) { AllTweens().CompleteNow(run); });
}

// A run without get and set: Show() leaves it alone, and only its length matters.
Tween After(const Object* whose, float seconds, Clock clock, Handler<> call) {
    return AllTweens().Add(whose, seconds, clock).On(Tween::Complete, std::move(call));
}

TweenSequence::TweenSequence(const Object* whose, Clock clock) : tween(AllTweens().Add(whose, 0, clock)) {}

TweenSequence& TweenSequence::Append(Tween next) { return Add({.tweens = {}}).Join(next); }
TweenSequence& TweenSequence::Wait(float seconds) { return Add({.seconds = double(seconds)}); }
TweenSequence& TweenSequence::Call(Handler<> call) { return Add({.call = std::move(call)}); }
TweenSequence& TweenSequence::Add(TweenStep step) {
    tween.Edit([&](TweenRun& run) { run.steps.push_back(std::move(step)); });
    return *this;
}
// isStep makes Tweens::Step() pass over the tween, so that the sequence alone moves it on. After a
// Call() it joins that call's step, and the call then waits for it: Call(f).Join(t) runs t first.
TweenSequence& TweenSequence::Join(Tween next) {
    next.Edit([](TweenRun& run) { run.isStep = true; });
    tween.Edit([&](TweenRun& run) {
        if (run.steps.empty()) run.steps.emplace_back();
        run.steps.back().tweens.push_back(next);
    });
    return *this;
}
