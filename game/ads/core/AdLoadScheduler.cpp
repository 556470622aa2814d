/*
 * Holds one slot for each ad format and turns requests into at most one start a call. Request and
 * Reload make a slot pending, TryStart picks a due one and Begin puts it in flight, and Complete
 * ends that, queueing a retry if asked. A slot can be both, because Reload may queue the next load
 * before the current one is answered; it then waits its turn. Loads of different formats may run
 * side by side, as only their starts are kept apart. Times are in seconds and must come from the
 * same clock in every call.
 */
#include "game/ads/core/AdLoadScheduler.h"
#include <algorithm>
#include <cmath>

// The order must match the Format enum, because At uses its value as the index: Rewarded is 2 and
// finds the third slot.
AdLoadScheduler::AdLoadScheduler(std::array<std::string, Capacity> units)
    : slots{Slot{Format::Banner, units[0]}, Slot{Format::Interstitial, units[1]}, Slot{Format::Rewarded, units[2]}} {}

int AdLoadScheduler::PendingCount() const { return int(std::ranges::count_if(slots, &Slot::Pending)); }
int AdLoadScheduler::InFlightCount() const { return int(std::ranges::count_if(slots, &Slot::InFlight)); }

// ---- requests

void AdLoadScheduler::Queue(Slot& slot, double now, std::int64_t frame, std::string reason, double delay) {
    slot.Reason = std::move(reason);
    // FindNext wants a later frame than this one, so nothing begins in the frame in which it was
    // queued.
    slot.QueuedFrame = frame;
    slot.Pending = true;
    slot.Due = now + delay;
    slot.QueuedAt = now;
    slot.EligibleWait = 0;
    slot.Order = ++order;
    HighWater = std::max(HighWater, PendingCount());
}

bool AdLoadScheduler::Request(Format format, Priority priority, double now, std::int64_t frame, std::string reason, double delay) {
    Slot& slot = At(format);
    if (!slot.Enabled || slot.Unit.empty()) return false;
    if (slot.Pending || slot.InFlight) {
        // Priority can only rise here, and a retry keeps it, since Queue doesn't touch it.
        slot.Priority = std::max(slot.Priority, priority);
        if (priority == Priority::Demand) slot.Due = std::min(slot.Due, now);  // a waiting player needs it before the delay is over
        ++Coalesced;
        return true;
    }
    slot.Priority = priority;
    Queue(slot, now, frame, std::move(reason), delay);
    return true;
}

bool AdLoadScheduler::Reload(Format format, double now, std::int64_t frame, double delay) {
    Slot& slot = At(format);
    if (!slot.Enabled || slot.Unit.empty()) return false;
    if (slot.Pending) {
        // An existing request moves later, not earlier: due in 5 seconds with a delay of 2, it
        // stays at 5.
        slot.Due = std::max(slot.Due, now + delay);
        slot.QueuedFrame = frame;
        slot.EligibleWait = 0;
        ++Coalesced;
        return true;
    }
    slot.Priority = Priority::Preload;
    Queue(slot, now, frame, "hidden", delay);
    return true;
}

void AdLoadScheduler::Available(Format format, const std::string& unit) {
    Slot& slot = At(format);
    if (!slot.Enabled || slot.Unit != unit) return;
    // A load in flight goes on; just the waiting request is dropped.
    CancelPending(format);
    slot.RetryAttempt = 0;
}

void AdLoadScheduler::CancelPending(Format format) {
    if (std::exchange(At(format).Pending, false)) ++Discarded;
}

void AdLoadScheduler::Disable(Format format) {
    Slot& slot = At(format);
    // A slot that is both pending and in flight counts as one discard.
    if (slot.Pending || slot.InFlight) ++Discarded;
    slot.Pending = slot.InFlight = slot.Enabled = false;
}

// ---- beginning a load

void AdLoadScheduler::Suspend(double now) {
    // Moving the tick along keeps the pause out of the waiting times that Age adds up.
    lastTick = now;
    wasEligible = false;
    stableFrame = -1;
}

std::optional<AdLoadScheduler::Start> AdLoadScheduler::TryStart(double now, std::int64_t frame, bool eligible, const IsReady& isReady) {
    double before = std::exchange(lastTick, now);
    if (!eligible) {
        Suspend(now);
        return std::nullopt;
    }
    if (!std::exchange(wasEligible, true)) {  // only from the next frame on
        stableFrame = frame;
        return std::nullopt;
    }
    Age(before, now);
    if (stableFrame >= frame || lastStartFrame == frame || now < nextStart) return {};
    // Each round returns, stops or cancels one pending slot, so Capacity rounds are enough.
    for (int round = 0; round < Capacity; ++round) {
        Slot* next = FindNext(now, frame);
        if (!next) break;
        if (!isReady(next->Format)) return Begin(*next, now, frame);
        CancelPending(next->Format);
        next->RetryAttempt = 0;
    }
    return {};
}

/// Drops loads that have waited for too long. Only time in which they could have begun counts.
void AdLoadScheduler::Age(double since, double now) {
    for (Slot& slot : slots) {
        if (!slot.Pending || slot.InFlight || now < slot.Due) continue;
        // Counts from the due time if that is later than the last tick: last tick 9.9, due 10, now
        // 10.1 adds 0.1.
        slot.EligibleWait += std::max(0.0, now - std::max(since, slot.Due));
        if (slot.EligibleWait >= QueueTimeoutSeconds) CancelPending(slot.Format);
    }
}

AdLoadScheduler::Slot* AdLoadScheduler::FindNext(double now, std::int64_t frame) {
    Slot* best = nullptr;
    for (Slot& slot : slots) {
        bool canBegin = slot.Pending && !slot.InFlight && slot.Enabled && slot.QueuedFrame < frame && now >= slot.Due;
        if (canBegin && (!best || ComesBefore(slot, *best))) best = &slot;
    }
    return best;
}

bool AdLoadScheduler::ComesBefore(const Slot& slot, const Slot& best) {
    // Ageing keeps preloads from starving: one that has waited 2.1 seconds goes before a Demand
    // that has waited 0.5. Two aged ones go by order of queueing.
    bool isOld = slot.EligibleWait >= PreloadAgingSeconds, isBestOld = best.EligibleWait >= PreloadAgingSeconds;
    if (isOld != isBestOld) return isOld;
    if (!isOld && slot.Priority != best.Priority) return slot.Priority == Priority::Demand;
    return slot.Order < best.Order;
}

AdLoadScheduler::Start AdLoadScheduler::Begin(Slot& slot, double now, std::int64_t frame) {
    slot.Pending = false;
    slot.InFlight = true;
    slot.StartedAt = now;
    lastStartFrame = frame;
    nextStart = now + StartIntervalSeconds;
    ++Starts;
    return {slot.Format, slot.Unit, slot.Reason, ++slot.Cycle, std::max(0.0, now - slot.QueuedAt)};
}

// ---- the end of a load

bool AdLoadScheduler::Complete(Format format, const std::string& unit, bool success, double now, std::int64_t frame, bool retryOnFailure) {
    Slot& slot = At(format);
    // Also turns away a second answer, or one after the timeout, while no newer load is in flight.
    if (!slot.Enabled || slot.Unit != unit || !slot.InFlight) return false;
    slot.InFlight = false;
    ++Completions;
    LastLoadSeconds = std::max(0.0, now - slot.StartedAt);
    MinLoadSeconds = std::min(MinLoadSeconds, LastLoadSeconds);
    MaxLoadSeconds = std::max(MaxLoadSeconds, LastLoadSeconds);
    if (success) slot.RetryAttempt = 0;
    if (success || !retryOnFailure) return true;
    // The delay doubles from 2 seconds to 64, where the sixth failure in a row caps it.
    slot.RetryAttempt = std::min(6, slot.RetryAttempt + 1);
    ++Retries;
    double delay = std::exp2(slot.RetryAttempt);
    // A reload that is already waiting may be due later than the retry; the later time wins.
    if (slot.Pending) delay = std::max(delay, slot.Due - now);
    Queue(slot, now, frame, "retry", delay);
    return true;
}

// Returns the first such format in slot order, so several overdue loads take several calls.
std::optional<AdLoadScheduler::Format> AdLoadScheduler::FindUnanswered(double now) const {
    for (const Slot& slot : slots)
        if (slot.InFlight && now - slot.StartedAt > AnswerTimeoutSeconds) return slot.Format;
    return {};
}
