/*
 * Holds the state behind the functions of Time, in the one GameClock that Statics provides.
 * Advance sets the deltas and sums that stay valid for a frame, whereas SinceStart and DeviceNow
 * ask the machine's clocks at each call, unless Simulate has put simulatedSeconds in their place.
 */
#include "engine/time/GameClock.h"
#include "engine/object/Statics.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <ctime>

static DateTime SystemNow() {
    auto since = std::chrono::system_clock::now().time_since_epoch();
    // Adding whole ticks keeps them exact; a double of this size, about 6e17, only holds steps of
    // 128 ticks.
    return DateTime::FromUnixSeconds(0) + TimeSpan{std::chrono::duration_cast<std::chrono::nanoseconds>(since).count() / 100};
}

double GameClock::RealSeconds() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

GameClock::GameClock() : deviceStart(SystemNow()) {}

void GameClock::Simulate(DateTime start) {
    isSimulated = true;
    setenv("TZ", "UTC", 1);
    tzset();  // the simulated player lives in UTC, so that a run is the same on each machine
    deviceStart = start;
    simulatedSeconds = 0;
}

double GameClock::Advance(double seconds) {
    // Takes the hitch and clears it, so that it counts once. It goes into the unscaled and
    // simulated times, but not into delta, which is made from seconds alone.
    double realSeconds = seconds + std::exchange(hitch, 0);
    ++frame;
    pace = nextPace;
    if (isSimulated) simulatedSeconds += realSeconds;
    unscaledDelta = float(realSeconds);
    unscaled += realSeconds;
    delta = frameDelta = float(std::min(seconds, longestFrame)) * Time::GetScale();
    scaled += double(delta);
    return realSeconds;
}

/// Up to a tenth of a frame too much doesn't add another one, since displays don't show their pictures quite evenly.
int GameClock::CountFrames(double seconds) const {
    // At least 1, so slow motion or a pause doesn't lower the number of frames.
    double fastest = std::max(1.f, nextPace * Time::GetScale());
    // At double speed 0.05 s gives 3 - 0.1 = 2.9, so 3 frames.
    return std::max(1, int(std::ceil(seconds * 30 * fastest - 0.1)));
}

static GameClock& Clocks() { return Statics<GameClock>(); }

float Time::Delta() { return Clocks().delta; }
double Time::Scaled() { return Clocks().scaled; }
float Time::UnscaledDelta() { return Clocks().unscaledDelta; }
double Time::Unscaled() { return Clocks().unscaled; }
std::int64_t Time::Frame() { return Clocks().frame; }

double Time::SinceStart() {
    GameClock& clock = Clocks();
    if (clock.isSimulated) return clock.simulatedSeconds;
    return GameClock::RealSeconds() - clock.start;
}

DateTime Time::DeviceNow() {
    GameClock& clock = Clocks();
    DateTime now = clock.isSimulated ? clock.deviceStart + TimeSpan::FromSeconds(clock.simulatedSeconds) : SystemNow();
    return now + clock.deviceShift;
}

void Time::SetScale(const Ref<Object>& who, float scale) {
    auto& requests = Clocks().requests;
    // Each who has at most one request, and a scale of 1 is kept as none. Requests with an empty
    // who are cleared out here as well.
    std::erase_if(requests, [&](auto& request) { return request.who == who || !request.who; });
    if (scale != 1) requests.push_back({who, scale});
}

float Time::GetScale() {
    float scale = 1;
    for (auto& request : Clocks().requests)
        if (request.who) scale *= request.scale;
    return scale;
}
