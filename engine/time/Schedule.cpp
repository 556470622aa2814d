/*
 * Keeps waiting strands in rings and heaps and lets them go on when their time comes. Step moves
 * both clocks first, then wakes the strands of the frame, then those of each clock. TakeDue
 * removes a strand from its queue before GoOn runs it, so it may wait again or end itself
 * meanwhile.
 */
#include "engine/time/Schedule.h"

void Link::JoinEndOf(Link& ring) {
    Leave();
    next = &ring;
    previous = ring.previous;
    previous->next = ring.previous = this;
}
void Link::Leave() {
    next->previous = previous;
    previous->next = next;
    // Alone again, so a second Leave, as from the destructor, changes nothing.
    next = previous = this;
}


Strand::~Strand() { if (asleepIn) asleepIn->Remove(*this); }

SleepQueue::~SleepQueue() { for (auto& sleeper : heap) sleeper.strand->asleepIn = nullptr; }

void SleepQueue::Add(Strand& strand, std::int64_t due) {
    strand.asleepIn = this;
    heap.emplace_back();
    Settle(heap.size() - 1, {due, strand.started, &strand});
}
void SleepQueue::Remove(Strand& strand) {
    strand.asleepIn = nullptr;
    Sleeper last = heap.back();
    heap.pop_back();
    // The last sleeper fills the gap, unless it was the one removed.
    if (last.strand != &strand) Settle(strand.place, last);
}
Strand* SleepQueue::TakeDue(std::int64_t now) {
    if (heap.empty() || heap[0].due > now) return nullptr;
    Strand* strand = heap[0].strand;
    Remove(*strand);
    return strand;
}
void SleepQueue::Put(std::size_t place, const Sleeper& sleeper) {
    heap[place] = sleeper;
    sleeper.strand->place = place;
}
/// Fills the gap at a place: moves it up past later sleepers, or down past earlier ones.
void SleepQueue::Settle(std::size_t place, Sleeper sleeper) {
    for (std::size_t above; place > 0 && sleeper < heap[above = (place - 1) / 2]; place = above)
        Put(place, heap[above]);
    for (std::size_t below; (below = 2 * place + 1) < heap.size(); place = below) {
        // Takes the earlier of the two below, which may then stand above the other.
        if (below + 1 < heap.size() && heap[below + 1] < heap[below]) ++below;
        if (!(heap[below] < sleeper)) break;
        Put(place, heap[below]);
    }
    Put(place, sleeper);
}

Schedule::~Schedule() { while (!tasks.IsAlone()) FirstOf(tasks).End(); }

void Schedule::Turn::Wake() {
    SleepQueue& now = queues[next];
    // Switches before waking, so a strand that waits again lands in the other queue and this loop
    // ends.
    next = 1 - next;
    while (Strand* strand = now.TakeDue(0)) strand->GoOn();
}
void Schedule::Step(double scaledSeconds, double realSeconds) {
    clocks[int(Clock::Scaled)].seconds += scaledSeconds;
    clocks[int(Clock::Real)].seconds += realSeconds;
    frames.Wake();
    for (Dial& clock : clocks)
        while (Strand* strand = clock.sleepers.TakeDue(clock.At())) strand->GoOn();
}
Sleep Schedule::For(Clock clock, double seconds) {
    Dial& dial = clocks[int(clock)];
    // A wait that rounds to no time goes to the next frame; otherwise a routine that repeats it
    // would keep the loop in Step from ending.
    if (dial.At(seconds) <= dial.At()) return For(NextFrame());
    return {dial.sleepers, dial.At(seconds)};
}
