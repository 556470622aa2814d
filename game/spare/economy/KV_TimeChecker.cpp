/*
 * Keeps a clock based on server time, and uses it to count days and run timers. CheckAsync starts
 * a request, Check waits for the answer, and Process sets the shared clock and begins a new day if
 * one is due. Between answers, CurrentTime adds the time elapsed since the last one. OnFrame asks
 * again when the next day seems due, so that a day begins only on a server answer, and it fires
 * the timers that have ended.
 */
#include "game/spare/economy/KV_TimeChecker.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "game/core/time/InternetTime.h"

REGISTER(KV_TimeChecker);

namespace {
struct DayCounter {
    struct Timer {
        DateTime end;
        std::function<void()> onComplete;
    };
    DateTime checkTime, nextDayTime;
    double checkedAt = 0;
    int nextDayCount = 0, day = 1;
    bool hasStartedOnNewDay = false;
    std::vector<Timer> timers;
    Event<DateTime> timeChecked;
    Event<DateTime, int> newDay;
};
DayCounter& Counter() { return Statics<DayCounter>(); }

/// 03/15/2026 18:05:00, independent of the player's language.
std::string ToStored(DateTime time) {
    auto [year, month, day, hour, minute, second] = time.GetParts();
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", month, day, year, hour, minute, second);
}
std::optional<DateTime> FromStored(const std::string& text) {
    DateTime::Parts parts;
    int count = std::sscanf(text.c_str(), "%d/%d/%d %d:%d:%d", &parts.month, &parts.day, &parts.year, &parts.hour,
                            &parts.minute, &parts.second);
    // Text that does not hold all six numbers gives nullopt. ReadStored then uses the current
    // time, so a first run begins a day at once.
    return count == 6 ? DateTime::FromParts(parts) : std::nullopt;
}
}  // namespace

DateTime KV_TimeChecker::CurrentTime() {
    // If the server said 12:00:00 at second 100 of the run, second 160 gives 12:01:00.
    return Counter().checkTime + TimeSpan::FromSeconds(Time::SinceStart() - Counter().checkedAt);
}
void KV_TimeChecker::SetTimer(DateTime end, std::function<void()> onComplete) {
    Counter().timers.push_back({end, std::move(onComplete)});
}
Event<DateTime>& KV_TimeChecker::TimeChecked() { return Counter().timeChecked; }
Event<DateTime, int>& KV_TimeChecker::NewDay() { return Counter().newDay; }
// Stays at zero while the next day is due but not yet confirmed by the server.
TimeSpan KV_TimeChecker::TimeUntilNextDay() { return std::max(TimeSpan(), GetRemainingTime(Counter().nextDayTime)); }
int KV_TimeChecker::Day() { return Counter().day; }
bool KV_TimeChecker::StartedOnNewDay() { return Counter().hasStartedOnNewDay; }

void KV_TimeChecker::CheckAsync() {
    // Allows one request at a time for each instance; Check clears the flag when the answer
    // arrives.
    if (!std::exchange(checking, true)) Check();
}

Task<> KV_TimeChecker::Check() {
    auto time = co_await KV_InternetTime::GetCurrentTimeAsync();
    checking = false;
    // The component may have been destroyed during the wait, so its state must not be used
    // further.
    if (IsGone()) co_return;
    // Failures in a row give pauses of 2, 4, 8 and so on up to 512, then 600 seconds; a success
    // returns to 1.
    pause = time ? 1 : std::min(pause * 2, 600.0);  // without a connection, it tries less and less often
    nextTry = Time::SinceStart() + pause;
    if (time) Process(*time);
}

void KV_TimeChecker::ReadStored(DateTime time) {
    auto& stored = Preferences::Hidden();
    DateTime next = FromStored(stored.GetText(dailyAccessKey)).value_or(time);
    Counter().nextDayTime = next - time > TimeSpan::FromDays(2) ? time : next;  // a time so far ahead was written by a wrong clock
    Counter().nextDayCount = stored.GetInt(dayCountKey, 1);
}

void KV_TimeChecker::Process(DateTime time) {
    DayCounter& counter = Counter();
    if (!initialized) ReadStored(time);
    counter.checkTime = time;
    counter.checkedAt = Time::SinceStart();
    counter.timeChecked.Raise(time);

    bool isNewDay = time >= counter.nextDayTime;
    if (isNewDay) {
        constexpr std::int64_t day = 86400 * TimeSpan::perSecond;
        // Takes the day after the current one and adds the old time of day: a day due on 03/15 at
        // 18:05 and noticed at 20:00 sets the next to 03/16 at 18:05.
        DateTime began = std::exchange(counter.nextDayTime, {(time.ticks / day + 1) * day + counter.nextDayTime.ticks % day});
        // The stored count is one ahead: the first day gets number 1, and 2 is saved for the next.
        counter.day = counter.nextDayCount++;
        Preferences::Hidden().SetText(dailyAccessKey, ToStored(counter.nextDayTime));
        Preferences::Hidden().SetInt(dayCountKey, counter.nextDayCount);
        counter.newDay.Raise(began, counter.day);
    }
    if (std::exchange(initialized, true)) return;
    counter.hasStartedOnNewDay = isNewDay;
    onInitialized.Invoke();
}

void KV_TimeChecker::OnFrame() {
    if (checking) return;
    // Before the first answer both times start from the same default, so the comparison holds and
    // nextTry alone sets the pace of the retries.
    if (CurrentTime() >= Counter().nextDayTime && Time::SinceStart() >= nextTry) CheckAsync();
    if (!initialized) return;
    auto& timers = Counter().timers;
    // Going backwards, the timer moved into a gap has already been looked at or was just added by
    // a callback; added ones wait for the next frame.
    for (std::size_t i = timers.size(); i-- > 0;) {
        if (timers[i].end > CurrentTime()) continue;
        auto onComplete = std::move(timers[i].onComplete);  // the callback may set another timer
        timers[i] = std::move(timers.back());
        timers.pop_back();
        onComplete();
    }
}
