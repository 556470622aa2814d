// Decides when which ad is loaded. There is one slot for each format: repeated requests become one. Loads begin one at a time and a
// little apart, first those for which a player waits; failed ones are tried again after ever longer delays. It reads no clock: the
// caller passes the time, the frame, whether loading is possible now, and which formats have an ad already.
#pragma once
#include "engine/data/Fields.h"
#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <string>

class AdLoadScheduler {
public:
    enum class Format { Banner, Interstitial, Rewarded };
    enum class Priority { Preload, Demand };  // Demand: a player waits
    static constexpr int Capacity = 3;
    static constexpr double StartIntervalSeconds = 0.25, QueueTimeoutSeconds = 30, PreloadAgingSeconds = 2, AnswerTimeoutSeconds = 60;

    struct Start {
        AdLoadScheduler::Format Format;
        std::string Unit, Reason;
        int Cycle;
        double QueueWaitSeconds;
    };
    using IsReady = std::function<bool(Format)>;

    explicit AdLoadScheduler(std::array<std::string, Capacity> units);

    bool Request(Format, Priority, double now, std::int64_t frame, std::string reason, double delay = 0);
    bool Reload(Format, double now, std::int64_t frame, double delay);  // after one was shown
    /// Returns the load that is to begin now, if any. Call it once a frame while anything waits.
    std::optional<Start> TryStart(double now, std::int64_t frame, bool eligible, const IsReady&);
    /// Ends a load. Returns false if its answer isn't expected any more.
    bool Complete(Format, const std::string& unit, bool success, double now, std::int64_t frame, bool retryOnFailure);
    void Available(Format, const std::string& unit);  // it has an ad: nothing more to load
    void CancelPending(Format);
    void Disable(Format);                             // for good
    void Suspend(double now);
    /// Returns a format whose load has had no answer for too long.
    std::optional<Format> FindUnanswered(double now) const;

    bool IsEnabled(Format format) const { return At(format).Enabled; }
    int GetCycle(Format format) const { return At(format).Cycle; }
    const std::string& GetUnit(Format format) const { return At(format).Unit; }
    int PendingCount() const;
    int InFlightCount() const;

    // Statistics, for the log.
    int Starts = 0, Coalesced = 0, Retries = 0, Completions = 0, Discarded = 0, HighWater = 0;
    double LastLoadSeconds = 0, MinLoadSeconds = std::numeric_limits<double>::infinity(), MaxLoadSeconds = 0;

private:
    struct Slot {
        AdLoadScheduler::Format Format;
        std::string Unit;
        bool Enabled = true, Pending = false, InFlight = false;
        AdLoadScheduler::Priority Priority = Priority::Preload;
        std::string Reason;
        int Cycle = 0, RetryAttempt = 0;
        std::int64_t QueuedFrame = 0, Order = 0;
        double Due = 0, QueuedAt = 0, EligibleWait = 0, StartedAt = 0;
    };
    Slot& At(Format format) { return slots[std::size_t(format)]; }
    const Slot& At(Format format) const { return slots[std::size_t(format)]; }
    void Queue(Slot&, double now, std::int64_t frame, std::string reason, double delay);
    void Age(double since, double now);
    Slot* FindNext(double now, std::int64_t frame);
    static bool ComesBefore(const Slot&, const Slot& best);
    Start Begin(Slot&, double now, std::int64_t frame);

    std::array<Slot, Capacity> slots;
    std::int64_t order = 0, stableFrame = -1, lastStartFrame = -1;
    double nextStart = 0, lastTick = 0;
    bool wasEligible = false;
};
NAMES(AdLoadScheduler::Format, Banner, Interstitial, Rewarded)
