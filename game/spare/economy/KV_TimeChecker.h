// A day counter and timers by a web server's time. Each day begins at the time of day at which the first one began.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class KV_TimeChecker : public Component {
public:
    std::string dailyAccessKey = "DailyAccessTime", dayCountKey = "DayCount";  // preferences that store the next day
    CallList<> onInitialized;  // once, when the time is known

    // Shared by all instances:
    static DateTime CurrentTime();
    static TimeSpan GetRemainingTime(DateTime end) { return end - CurrentTime(); }
    static DateTime GetTimeAfterDelay(TimeSpan delay) { return CurrentTime() + delay; }
    static void SetTimer(DateTime end, std::function<void()> onComplete);
    static void SetTimer(TimeSpan delay, std::function<void()> onComplete) { SetTimer(GetTimeAfterDelay(delay), std::move(onComplete)); }
    static Event<DateTime>& TimeChecked();
    static Event<DateTime, int>& NewDay();  // when it began, and its number
    static TimeSpan TimeUntilNextDay();
    static int Day();
    static bool StartedOnNewDay();

    void CheckAsync();

    FIELDS(KV_TimeChecker, Component, dailyAccessKey, dayCountKey, onInitialized)
    OPERATIONS(KV_TimeChecker, CheckAsync)

protected:
    void OnFirstFrame() override { CheckAsync(); }
    void OnFocus(bool hasFocus) override { if (hasFocus) CheckAsync(); }
    void OnFrame() override;

private:
    Task<> Check();
    void Process(DateTime time);
    void ReadStored(DateTime time);

    bool checking = false, initialized = false;
    double nextTry = 0, pause = 1;  // real seconds
};
