// Values that move by themselves, and calls that come later:
//
//   Tween::Scale(object, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack).OnComplete(this, &Popup::Show);
//   Tween::Count(this, 0.f, award, 1, Clock::Scaled, [this](float shown) { Write(shown); });
//   After(this, 0.5f, Clock::Real, [this] { Close(); });
//
// Each belongs to an object, the one it moves or the first argument: it goes on while that object is inactive, and ends without
// calling any handler when it is destroyed. A new tween doesn't stop an older one: kill that first.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include "engine/time/Ease.h"
#include "engine/time/Routine.h"

class SceneObject;
enum class TweenWay : unsigned char;
struct TweenStep;

/// The axes that a tween changes. It leaves the others to other code.
enum class Axes : unsigned char { X = 1, Y = 2, XY = 3, Z = 4, XZ = 5, YZ = 6, XYZ = 7 };
NAMES(Axes, X, Y, XY, Z, XZ, YZ, XYZ)

enum class Loops : unsigned char { Restart, Yoyo };
NAMES(Loops, Restart, Yoyo)

/// A handle: copies refer to the same tween, and once that has ended their methods do nothing.
class Tween {
public:
    Tween() = default;  // no tween

    // ---- what it changes. It begins from the object's state when the delay is over.
    static Tween Move(SceneObject&, Vector3 to, float seconds, Clock);        // in the world
    static Tween MoveLocally(SceneObject&, Vector3 to, float seconds, Clock);
    static Tween Turn(SceneObject&, Vector3 localDegrees, float seconds, Clock);  // 720 goes round twice
    static Tween Scale(SceneObject&, Vector3 to, float seconds, Clock);
    static Tween Scale(SceneObject& object, float to, float seconds, Clock clock) {
        return Scale(object, Vector3(to), seconds, clock);
    }
    /// Swings out by `by` and back, less each time. With elasticity 0 it never swings to the other side.
    static Tween PunchScale(SceneObject&, Vector3 by, float seconds, Clock, int swingsASecond = 10, float elasticity = 1);
    static Tween PunchPosition(SceneObject&, Vector3 by, float seconds, Clock, int swingsASecond = 10, float elasticity = 1);
    /// Shakes the object about its local position, less and less. `strength` is in metres, for an element of the interface in units.
    static Tween Shake(SceneObject&, Vector3 strength, float seconds, Clock, int swingsASecond = 10);

    /// Anything else. Value is a float, a Vector2, Vector3 or Color.
    template <class Value, class Set>
    static Tween Count(const Object* whose, Value from, Value to, float seconds, Clock, Set set);
    template <class Value, class Get, class Set>
    static Tween To(const Object* whose, Get get, Set set, Value to, float seconds, Clock);

    // ---- options, before it begins
    Tween& SetEase(Ease);  // OutQuad by default
    Tween& SetEase(const Curve&);
    Tween& SetDelay(float seconds);
    Tween& SetAxes(Axes);
    Tween& SetFrom(Vector3);         // jumps there at once
    Tween& SetSpeed(float aSecond);  // instead of a duration: units or degrees a second
    /// How often it runs, a yoyo each way counting as one; -1 for ever. The delay comes once.
    Tween& SetLoops(int count, Loops = Loops::Restart);

    // ---- its moments. A handler is a receiver with one of its methods or any function; it isn't called once the receiver is destroyed.
    template <class T, class Does> Tween& OnStart(T* receiver, Does does) { return On(Start, Handler<>(receiver, does)); }
    template <class T, class Does> Tween& OnUpdate(T* receiver, Does does) { return On(Update, Handler<>(receiver, does)); }
    template <class T, class Does> Tween& OnComplete(T* receiver, Does does) { return On(Complete, Handler<>(receiver, does)); }
    Tween& OnComplete(Handler<> handler) { return On(Complete, std::move(handler)); }
    /// Called when the tween has completed and also when it is killed.
    template <class T, class Does> Tween& OnEnd(T* receiver, Does does) { return On(End, Handler<>(receiver, does)); }

    // ---- control
    bool IsRunning() const;    // or waiting for its delay
    void Kill();               // stops it where it is, without its OnComplete
    void CompleteNow();        // jumps to its end and calls OnComplete; an endless one is killed

    static bool IsAnyRunning(const Object* whose);
    static void KillAll(const Object* whose);
    static void CompleteAll(const Object* whose);

private:
    friend class Tweens;
    friend struct TweenRun;
    friend class TweenSequence;
    friend Tween After(const Object*, float, Clock, Handler<>);
    enum Moment { Start, Update, Complete, End, momentCount };
    using Number = Vector4;

    template <class Act> Tween& Edit(Act);
    Tween& On(Moment, Handler<>);
    Tween& Swing(TweenWay, int swingsASecond, float elasticity);
    static Tween StartAny(const Object* whose, std::function<Number()> get, std::function<void(const Number&)> set, Number to,
                          float seconds, Clock);

    std::uint32_t place = 0, life = 0;
};

/// Makes a call after so many seconds. Kill() cancels it, CompleteNow() makes it at once.
Tween After(const Object* whose, float seconds, Clock, Handler<> call);
template <std::invocable<> Function>
Tween After(const Object* whose, float seconds, Clock clock, Function does) {
    return After(whose, seconds, clock, Handler<>(whose, std::move(does)));
}

/// Tweens one after the other, or side by side. They run on the sequence's clock, and with their own delays.
///   TweenSequence(this, Clock::Real).Append(Tween::Move(...)).Join(Tween::Scale(...)).Wait(0.5f).Call(this, &X::Y).Run();
class TweenSequence {
public:
    TweenSequence(const Object* whose, Clock);
    TweenSequence& Append(Tween);         // after all that was added so far
    TweenSequence& Join(Tween);           // together with the latest
    TweenSequence& Wait(float seconds);
    template <class T, class Does> TweenSequence& Call(T* receiver, Does does) { return Call(Handler<>(receiver, does)); }
    TweenSequence& Call(Handler<>);       // in each round, but not on a yoyo's way back
    Tween Run() const { return tween; }   // the whole sequence, to loop or kill it

private:
    TweenSequence& Add(TweenStep);
    Tween tween;
};

// ---- how any kind of value becomes four numbers

struct TweenNumber {
    static Vector4 Of(float value) { return {value, 0, 0, 0}; }
    static Vector4 Of(Vector2 value) { return {value, 0, 0}; }
    static Vector4 Of(Vector3 value) { return {value, 0}; }
    static Vector4 Of(const Color& value) { return {value.r, value.g, value.b, value.a}; }
    static void Give(float& value, const Vector4& from) { value = from.x; }
    static void Give(Vector2& value, const Vector4& from) { value = Vector2(from); }
    static void Give(Vector3& value, const Vector4& from) { value = Vector3(from); }
    static void Give(Color& value, const Vector4& from) { value = {from.x, from.y, from.z, from.w}; }
};

template <class Value, class Get, class Set>
Tween Tween::To(const Object* whose, Get get, Set set, Value to, float seconds, Clock clock) {
    auto write = [set = std::move(set)](const Number& number) {
        Value value;
        TweenNumber::Give(value, number);
        set(value);
    };
    return StartAny(whose, [get = std::move(get)] { return TweenNumber::Of(Value(get())); }, std::move(write),
                    TweenNumber::Of(to), seconds, clock);
}
template <class Value, class Set>
Tween Tween::Count(const Object* whose, Value from, Value to, float seconds, Clock clock, Set set) {
    return To(whose, [from] { return from; }, std::move(set), to, seconds, clock);
}
