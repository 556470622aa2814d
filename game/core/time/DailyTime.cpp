/*
 * Keeps the shared day as one saved mark and derives the rest from it: the day ends 24 hours after
 * the mark, whatever the calendar says. The mark is read anew for each question, so a moved mark
 * counts at once.
 */
#include "game/core/time/DailyTime.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"

static constexpr const char* markKey = "DailyTime";

static KV_SaveGroup& Configs() { return *AssetsBox::i()->PlayerConfigs; }

DateTime DailyTime::ReadMark(KV_SaveGroup& save, DateTime otherwise) {
    std::string mark = save.Get(markKey, "");
    return mark.empty() ? otherwise : TimeHelper::GetPastTime(mark);
}
void DailyTime::WriteMark(KV_SaveGroup& save, DateTime mark) { save.Set(markKey, TimeHelper::TimeFormatted(mark)); }

DateTime DailyTime::LastDay() {
    if (Configs().Get(markKey, "").empty()) WriteMark(Configs(), InternetTimeHelper::TimeStartGame());
    return ReadMark(Configs(), {});
}
DateTime DailyTime::NewDay() { return LastDay() + TimeSpan::FromDays(1); }
TimeSpan DailyTime::TimeToNewDay() { return NewDay() - InternetTimeHelper::TimeNow(); }

// Compares the start of the game, not the present. With a mark of Monday 10:00 and a start on
// Tuesday at 9:00, this stays false at 10:30.
bool DailyTime::IsDayPassed() { return InternetTimeHelper::TimeStartGame() >= NewDay(); }
bool DailyTime::IsDayPassed(DateTime day) {
    DateTime now = InternetTimeHelper::TimeNow();
    // The later of both ends decides: with a mark of Monday 10:00 and a "day" of Monday 15:00, it
    // is over on Tuesday at 15:00.
    return now >= NewDay() && now >= day + TimeSpan::FromDays(1);
}

struct DayEvents {
    Event<> onNewDay;
};
Event<>& DailyTime::OnNewDay() { return Statics<DayEvents>().onNewDay; }

// Unlike LastDay(), this doesn't save the start of the game as the mark.
DateTime TimeHelper::GetDailyDay() { return DailyTime::ReadMark(Configs(), InternetTimeHelper::TimeStartGame()); }
bool TimeHelper::IsNewDay() { return InternetTimeHelper::TimeNow() - GetDailyDay() >= TimeSpan::FromDays(1); }
