/*
 * Stores the last day seen and a day index, and moves the index on when Initialize meets another
 * date.
 */
#include "game/analytics/tracking/KV_DailyActiveDaysTracker.h"
#include "engine/prefs/Preferences.h"
#include "game/core/time/InternetTimeHelper.h"

static constexpr const char *dateKey = "KV_DAILY_ACTIVE_LAST_DATE", *dayKey = "KV_DAILY_ACTIVE_DAY_INDEX";

int KV_DailyActiveDaysTracker::ActiveDay() { return Preferences::Plain().GetInt(dayKey); }

void KV_DailyActiveDaysTracker::Initialize() {
    auto& stored = Preferences::Plain();
    std::string today = InternetTimeHelper::TimeNow().ToText().substr(0, 10), last = stored.GetText(dateKey);
    if (last == today) return;
    // Counts days with a start, not days gone by: starts on a Monday and the next Friday give 0
    // and 1.
    stored.SetInt(dayKey, last.empty() ? 0 : ActiveDay() + 1);
    stored.SetText(dateKey, today);
}
