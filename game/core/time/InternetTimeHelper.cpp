/*
 * Fixes one pair of values, the anchor time and the seconds since the program's start at that
 * moment, and computes every later time from it. Until the pair is known, the device's clock
 * stands in, so the time can jump when the answer comes.
 */
#include "game/core/time/InternetTimeHelper.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/core/time/InternetTime.h"
#include "game/core/time/TimeHelper.h"

REGISTER(InternetTimeHelper);

namespace {
/// Asks the server when the time is needed for the first time.
struct TrustedClock {
    DateTime anchor;
    double anchoredAt = 0;  // real seconds since the program was started
    // Must stay the last member: Anchor() is called while the struct is initialized, and the
    // initializers of members below it would overwrite what it has set.
    Task<> anchoring = Anchor();

    Task<> Anchor() {
        double asked = Time::SinceStart();
        auto answer = co_await GameInternetTime::GetCurrentTimeAsync();
        // Without an answer the anchor is still set, so Loaded() becomes true and the start-up
        // goes on.
        anchor = answer.value_or(Time::DeviceNow());
        anchoredAt = Time::SinceStart();
        Log::Info("Time spend to get internet time: {}", anchoredAt - asked);
    }
};
TrustedClock& Trusted() { return Statics<TrustedClock>(); }
}  // namespace

Task<> InternetTimeHelper::TellWhenLoaded() {
    co_await Trusted().anchoring;
    SetIfSet(boolVariable, true);
}

bool InternetTimeHelper::Loaded() { return Trusted().anchoring.IsDone(); }
DateTime InternetTimeHelper::TimeStartGame() { return Loaded() ? Trusted().anchor : Time::DeviceNow(); }
DateTime InternetTimeHelper::TimeNow() {
    if (!Loaded()) return Time::DeviceNow();
    // With an anchor of 12:00:00 taken at second 4, second 64 gives 12:01:00.
    return Trusted().anchor + TimeSpan::FromSeconds(Time::SinceStart() - Trusted().anchoredAt);
}

bool InternetTimeHelper::IsDoubtful() {
    static const TimeSpan most = TimeSpan::FromDays(60);
    TimeSpan between = TimeNow() - Time::DeviceNow();
    return std::max(between, -between) > most;
}

std::string InternetTimeHelper::TimeNowString() { return TimeHelper::TimeFormatted(TimeNow()); }
std::string InternetTimeHelper::TimeStartGameString() { return TimeHelper::TimeFormatted(TimeStartGame()); }
