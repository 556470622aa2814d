// Runs all tweens of the game. Other code uses Tween.h.
#pragma once
#include "engine/time/Tween.h"
#include <deque>
#include <limits>

enum class TweenWay : unsigned char { Straight, PunchScale, PunchPosition, Shake };

/// A part of a sequence: what runs side by side, and what is called after it.
struct TweenStep {
    std::vector<Tween> tweens;
    double seconds = 0;
    Handler<> call;
};

/// One tween, delayed call or sequence.
struct TweenRun {
    ObjectId whose;
    std::uint32_t life = 1;
    bool isOver = true, hasBegun = false, hasFrom = false;
    bool isStep = false, isPast = false;  // isStep: a sequence drives it; isPast: its OnComplete was called in this round
    Clock clock = Clock::Scaled;
    TweenWay way = TweenWay::Straight;
    Ease ease = Ease::OutQuad;
    Axes axes = Axes::XYZ;
    Loops loopKind = Loops::Restart;
    int loops = 1;
    int swings = 0;
    float elasticity = 1;
    float delay = 0, seconds = 0, speed = 0;
    double time = 0;  // with the delay
    Vector4 from{0}, to{0};

    std::function<Vector4()> get;
    std::function<void(const Vector4&)> set;
    std::shared_ptr<const Curve> curve;
    std::array<Handler<>, Tween::momentCount> moments;

    std::vector<TweenStep> steps;
    std::size_t step = 0;
    double stepTime = 0;
    int round = 0;

    double GetLength() const { return loops < 0 ? std::numeric_limits<double>::infinity() : double(seconds) * loops; }
    bool GoesBack() const { return loopKind == Loops::Yoyo && round % 2; }
};

/// Statics<Tweens>().
class Tweens {
public:
    void Step();  // the application calls it once a frame

private:
    friend class Tween;
    friend class TweenSequence;
    friend Tween After(const Object*, float, Clock, Handler<>);
    using Run = TweenRun;

    Tween Add(const Object* whose, float seconds, Clock);
    Run* Find(const Tween&);
    template <class Act> void Each(const Object* whose, Act);

    void Advance(Run&, double seconds);
    void Begin(Run&);
    void Show(const Run&, double time);
    void Write(const Run&, Vector4);
    bool AdvanceSteps(Run&, double seconds);
    double ShowStep(const TweenStep&, double time);
    double ShowInStep(Run&, double time);
    void Tell(Run&, Tween::Moment);
    void Complete(Run&);
    void Kill(Run&);
    void End(Run&);
    void CompleteNow(Run&);
    void Sweep();

    // Tweens that have ended are only freed while none runs: a handler may end the very tween that calls it.
    std::deque<Run> runs;
    std::vector<std::uint32_t> free;
    std::vector<std::uint32_t> order;  // the oldest first
    bool hasOver = false;
    int busy = 0;  // how many steps and handlers run inside of one another
};
