// The scheduler behind Routine.h: which routines and tasks are waiting, until when, and in which order they go on.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Statics.h"
#include <array>
#include <cmath>
#include <coroutine>
#include <vector>

enum class Clock { Scaled, Real, Count };
NAMES(Clock, Scaled, Real)
struct NextFrame {};
struct EndOfFrame {};              // when all has been drawn
struct Seconds { double count; };  // of the scaled clock, which stands still in a pause
struct RealSeconds { double count; };

/// A member of a ring, as a base class: joining allocates nothing, and an object that is destroyed leaves its ring.
struct Link {
    Link* next = this;
    Link* previous = this;

    Link() = default;
    Link(const Link&) = delete;
    ~Link() { Leave(); }

    bool IsAlone() const { return next == this; }
    void JoinEndOf(Link& ring);
    void Leave();
};
struct Waiter : Link {};  // of the ring of strands that await the same Answer
struct Member : Link {};  // of the ring of strands that one owner runs

/// One line of work: a task, or a routine together with the routines that it awaits.
struct Strand : Waiter, Member {
    std::coroutine_handle<> innermost;  // the coroutine that goes on next
    std::uint64_t started = 0;  // numbers all strands in the order of their start
    class SleepQueue* asleepIn = nullptr;
    std::size_t place = 0;  // in that queue

    virtual ~Strand();
    virtual void GoOn() = 0;
    virtual void End() = 0;
};

/// A heap of waiting strands, with the next to wake on top: by time, then by start.
/// Each strand knows its place in it, so that one that ends can be removed at once. Waiting strands cost nothing in a frame.
class SleepQueue {
public:
    ~SleepQueue();
    void Add(Strand&, std::int64_t due);
    void Remove(Strand&);
    Strand* TakeDue(std::int64_t now);

private:
    struct Sleeper {
        std::int64_t due;
        std::uint64_t started;
        Strand* strand;
        auto operator<=>(const Sleeper&) const = default;
    };
    void Put(std::size_t place, const Sleeper&);
    void Settle(std::size_t place, Sleeper);

    std::vector<Sleeper> heap;
};

/// What a wait comes down to: a queue, and the time to wake.
struct Sleep {
    SleepQueue& queue;
    std::int64_t due = 0;
};

/// Wakes all routines and tasks of the running game: Statics<Schedule>().
/// In each frame, strands that waited for NextFrame go on first, then those whose seconds are over.
class Schedule {
public:
    ~Schedule();
    void Step(double scaledSeconds, double realSeconds);  // one frame
    void EndFrame() { frameEnds.Wake(); }

    Sleep For(NextFrame) { return {frames.queues[frames.next]}; }
    Sleep For(EndOfFrame) { return {frameEnds.queues[frameEnds.next]}; }
    Sleep For(Seconds wait) { return For(Clock::Scaled, wait.count); }
    Sleep For(RealSeconds wait) { return For(Clock::Real, wait.count); }

    void Enter(Strand& strand) { strand.started = ++started; }
    Member tasks;  // the ring of all running tasks

private:
    /// A point that comes once a frame. A strand that begins to wait for it while it wakes others goes on in the next frame.
    struct Turn {
        std::array<SleepQueue, 2> queues;
        int next = 0;
        void Wake();
    };
    /// One clock, and the strands that wait for a time on it.
    struct Dial {
        double seconds = 0;
        SleepQueue sleepers;
        // Whole microseconds: thirty frames of 1/30 s make a second, and equal times are equal.
        std::int64_t At(double later = 0) const { return std::llround((seconds + later) * 1e6); }
    };
    Sleep For(Clock, double seconds);

    Turn frames, frameEnds;
    std::array<Dial, std::size_t(Clock::Count)> clocks;
    std::uint64_t started = 0;
};

inline Strand& FirstOf(Member& ring) { return static_cast<Strand&>(static_cast<Member&>(*ring.next)); }
inline Strand& FirstOf(Waiter& ring) { return static_cast<Strand&>(static_cast<Waiter&>(*ring.next)); }
