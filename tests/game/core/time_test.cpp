// The trusted clock, the times that are stored, and the days that pass.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/net/Http.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "engine/time/GameClock.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/Period.h"
#include "game/spare/economy/KV_TimeChecker.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"

namespace {

// For literals in the tests: the result of Parse is used unchecked, so the text must be a valid
// time.
DateTime At(std::string_view text) { return *DateTime::Parse(text); }

// The simulated clock starts at eight in the morning of a fixed day, so the expected times can be
// written out. Each test adds the content it needs through Write and makes its objects with Make.
class TimeTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = At("2026-01-05T08:00:00")}};

    void Write(std::string text) {
        auto& content = Statics<Content>();
        content.Add("test.json", std::move(text));
        content.Bind();
        content.EnableAll();
    }
    SceneObject& Make(std::string_view name) { return Statics<Content>().Find<Template>(name)->Instantiate(); }
};

TEST_F(TimeTest, StampsComeBack) {
    // The parentheses are part of the format, and the date must exist: 2024 has a 29 February,
    // 2023 has none. What can't be read gives the first moment of 2001 and a false flag.
    struct { const char* text; const char* time; bool isRead; } cases[] = {
        {"(2024-02-29T23:59:59)", "2024-02-29T23:59:59", true}, {"2024-02-29T23:59:59", "2001-01-01T00:00:00", false},
        {"(2023-02-29T23:59:59)", "2001-01-01T00:00:00", false}, {"", "2001-01-01T00:00:00", false}};
    for (auto& [text, time, isRead] : cases) {
        // Starts as the opposite of what is expected, so a call that leaves the flag untouched
        // fails the test.
        bool successful = !isRead;
        EXPECT_EQ(TimeHelper::GetTimeFromString(text, &successful), At(time)) << text;
        EXPECT_EQ(successful, isRead) << text;
        if (isRead) EXPECT_EQ(TimeHelper::TimeFormatted(At(time)), text);
    }
    // Times outside the range that can be stored are moved to its nearer end when written.
    EXPECT_EQ(TimeHelper::TimeFormatted(At("1850-01-01T00:00:00")), "(1900-04-30T00:00:00)");
    EXPECT_EQ(TimeHelper::TimeFormatted(At("2100-01-01T00:00:00")), "(2077-11-16T00:00:00)");
    DateTime now = InternetTimeHelper::TimeNow();
    // One hour that began two hours ago has minus one hour left: the result isn't cut at zero, and
    // callers can see how long it has been over.
    EXPECT_EQ(TimeHelper::RemainingTime(now - TimeSpan::FromHours(2), TimeSpan::FromHours(1)), -TimeSpan::FromHours(1));
    EXPECT_TRUE(TimeHelper::TimePassed(now, now - TimeSpan::FromSeconds(50), 1.f, 100));
}

TEST_F(TimeTest, TheDevicesClockMovesNoTimer) {
    Write(R"({"InternetTimeSettings": {"Time": {"address": "https://time.test"}},
              "Template": {"Clock": {"InternetTimeHelper": {"boolVariable": "."}, "DoneFlag": {}}}})");
    // The answer is a 404 and its header name is in lower case, yet the time in it counts: just
    // the Date header matters, and the request asks for no body.
    Http::Serve([](const HttpRequest& request) -> std::optional<HttpAnswer> {
        EXPECT_FALSE(request.wantsBody);
        return HttpAnswer{.status = 404, .headers = {{"date", "Mon, 05 Jan 2026 12:00:00 GMT"}}, .failure = HttpFailure::ProtocolError};
    });
    auto* known = Make("Clock").Get<DoneFlag>();
    EXPECT_EQ(InternetTimeHelper::TimeNow(), At("2026-01-05T08:00:00")) << "until the answer comes";
    game.Step(0.5);
    EXPECT_TRUE(known->GetValue() && InternetTimeHelper::Loaded());
    // The device jumps ahead by a week. The time asked for below moves from 12:00 to 12:01, by the
    // 60 seconds that were played, and the recorded start of the game is the server's time too,
    // not the device's 08:00.
    Statics<GameClock>().ShiftDevice(TimeSpan::FromDays(7));
    game.Run(60);
    EXPECT_EQ(InternetTimeHelper::TimeNowString(), "(2026-01-05T12:01:00)");
    EXPECT_EQ(InternetTimeHelper::TimeStartGame(), At("2026-01-05T12:00:00"));
}

TEST_F(TimeTest, AServersMistakeIsNoTime) {
    // A date is believed when it comes over https and is plausible. The same date over plain http
    // is refused, as are a year far ahead and the zero of Unix time.
    struct { const char *address, *date; bool isBelieved; } cases[] = {
        {"https://time.test", "Mon, 05 Jan 2026 12:00:00 GMT", true}, {"http://time.test", "Mon, 05 Jan 2026 12:00:00 GMT", false},
        {"https://time.test", "Mon, 05 Jan 2099 12:00:00 GMT", false}, {"https://time.test", "Thu, 01 Jan 1970 00:00:00 GMT", false}};
    Write(R"({"InternetTimeSettings": {"Time": {}}})");
    for (auto& [address, date, isBelieved] : cases) {
        Statics<Content>().Find<InternetTimeSettings>("Time")->address = address;
        Http::Serve([&, date = date](const HttpRequest&) { return std::optional(HttpAnswer{.status = 200, .headers = {{"Date", date}}}); });
        auto asked = KV_InternetTime::GetCurrentTimeAsync();
        game.Run(0.5);
        // Ends the test if no answer is there, because the next line reads it.
        ASSERT_TRUE(asked.IsDone());
        EXPECT_EQ(asked.Get().has_value(), isBelieved) << address << " " << date;
    }
}

TEST_F(TimeTest, TheDayBeginsAnewAfter24Hours) {
    LogCapture log;  // this AssetsBox lacks all its other assets
    Write(R"({"KV_SaveGroup": {"Configs": {"GroupName": "configs"}}, "SharedInt": {"Level": {}},
              "Template": {"Box": {"AssetsBox": {"PlayerConfigs": "@Configs", "CurrentLevel": "@Level"}},
                           "Daily": {"DailyManager": {"playerConfigs": "@Configs"}}}})");
    Make("Box").Get<AssetsBox>()->Initialize();
    auto& configs = *AssetsBox::i()->PlayerConfigs;
    DateTime start = InternetTimeHelper::TimeNow();
    EXPECT_EQ(DailyTime::LastDay(), start) << "the first one who asks begins the day";

    // Writes the start of the current day as so many hours ago; a negative number puts it in the
    // future.
    auto mark = [&](double hoursAgo) { DailyTime::WriteMark(configs, InternetTimeHelper::TimeNow() - TimeSpan::FromHours(hoursAgo)); };
    mark(30);
    EXPECT_TRUE(DailyTime::IsDayPassed());
    // The mark is 30 hours old. Seen from ten hours ago it was 20 hours old, short of a day.
    EXPECT_FALSE(DailyTime::IsDayPassed(start - TimeSpan::FromHours(10)));
    SceneObject& daily = Make("Daily");
    // The manager leaves the old day standing for a while: it is still new after 7 seconds and
    // over after 9. Both numbers frame the manager's delay, so a change of that delay has to keep
    // between them.
    game.Run(7);
    EXPECT_TRUE(TimeHelper::IsNewDay()) << "every feature has time to see it";
    game.Run(2);
    EXPECT_FALSE(TimeHelper::IsNewDay());
    EXPECT_NEAR(DailyTime::TimeToNewDay().TotalHours(), 24, 0.01);
    // The clock passes a full day with the manager alive, and the same delay applies again before
    // the next 24 hours start.
    Statics<GameClock>().Pass(24 * 3600);
    game.Run(7);
    EXPECT_TRUE(TimeHelper::IsNewDay()) << "also when it begins while he plays";
    game.Run(3);
    EXPECT_NEAR(DailyTime::TimeToNewDay().TotalHours(), 24, 0.01);
    Destroy(daily);

    // 9000 hours are 375 days ahead. Without a limit the next day would be that far off as well.
    mark(-9000);
    EXPECT_TRUE(TimeHelper::IsNewDay()) << "the device's clock was wrong once: nobody waits a year for the next day";

    mark(-0.1);  // the day that all share ends six minutes later than one that begins now
    // The shared day ends 24 hours after the mark, which lies 0.1 hours ahead, hence 24.1. The
    // tolerance of 0.01 hours is 36 seconds, fine enough to tell this from a day of one's own.
    struct { Day day; double length; } days[] = {{Day::Own, 24}, {Day::Shared, 24.1}, {Day::PaidFor, 20}};
    for (auto [kind, length] : days) {
        Period day(configs, "Day", kind);
        day.Begin();
        EXPECT_NEAR(day.GetLeft().TotalHours(), length, 0.01) << int(kind);
    }
    // A period that hasn't begun counts as over, so a feature is ready the first time. Code that
    // needs to know the difference asks HasBegun.
    Period wait(configs, "Wait", TimeSpan::FromHours(8));
    EXPECT_TRUE(wait.IsOver() && !wait.HasBegun());
    // The start is 90 days ahead but counts as at most one period ahead: 8 hours until it begins
    // and 8 that it lasts make 16. After an hour 15 are left, so the limit doesn't move along with
    // the clock.
    wait.Begin(InternetTimeHelper::TimeNow() + TimeSpan::FromDays(90));
    EXPECT_NEAR(wait.GetLeft().TotalHours(), 16, 0.01) << "a clock that was far ahead costs one period more";
    Statics<GameClock>().Pass(3600);
    EXPECT_NEAR(wait.GetLeft().TotalHours(), 15, 0.01) << "he gets nearer to its end";

    // The game ends before a frame is played, within the manager's delay. Quitting must not write
    // a new mark.
    mark(30);
    Make("Daily");
    game.Quit();
    EXPECT_LT(DailyTime::ReadMark(configs, {}), InternetTimeHelper::TimeNow() - TimeSpan::FromDays(1)) << "who hasn't seen it yet finds it at the next start";
}

TEST_F(TimeTest, TheLibraryCountsDaysFromTheFirstOne) {
    Write(R"({"InternetTimeSettings": {"Time": {"address": "https://time.test"}}, "Template": {"Checker": {"KV_TimeChecker": {}}}})");
    int questions = 0;
    // The first two questions fail and the third is answered, so the test sees the waiting as well
    // as the counting.
    Http::Serve([&](const HttpRequest&) -> std::optional<HttpAnswer> {
        if (++questions < 3) return HttpAnswer{.failure = HttpFailure::ConnectionError};
        return HttpAnswer{.status = 200, .headers = {{"Date", "Mon, 05 Jan 2026 08:00:00 GMT"}}};
    });
    // The stored time is two and a half days before the server's, in the order month, day, year.
    // The count still grows by one, from 4 to 5, while Day() gives 4.
    Preferences::Hidden().SetText("DailyAccessTime", "01/02/2026 20:00:00");
    Preferences::Hidden().SetInt("DayCount", 4);
    Make("Checker");
    game.Run(1.5);
    EXPECT_LT(questions, 3) << "without a connection it asks ever more rarely";
    game.Run(10);
    EXPECT_EQ(KV_TimeChecker::Day(), 4) << "several days count as one";
    EXPECT_TRUE(KV_TimeChecker::StartedOnNewDay());
    // The new time is 36 hours after the answer: from the 5th at 08:00 to the 6th at 20:00.
    EXPECT_EQ(Preferences::Hidden().GetText("DailyAccessTime"), "01/06/2026 20:00:00");
    EXPECT_EQ(Preferences::Hidden().GetInt("DayCount"), 5);
    int rings = 0;
    // Ten seconds are due between the two checks, at 9.5 and 19.5 seconds.
    KV_TimeChecker::SetTimer(TimeSpan::FromSeconds(10), [&] { ++rings; });
    game.Run(9.5);
    EXPECT_EQ(rings, 0);
    game.Run(10);
    EXPECT_EQ(rings, 1);
    Make("Checker");
    game.Run(2);
    EXPECT_EQ(Preferences::Hidden().GetInt("DayCount"), 5) << "the next day may begin in 36 hours: another start counts none";
}

}  // namespace
