/*
 * Converts ticks to and from calendar parts, Unix seconds and text. Parse checks only the shape of
 * its text and leaves the ranges to FromParts, while ToText formats what GetParts returns.
 * std::chrono does the calendar work with 1970-01-01 as day 0, so daysBeforeUnix is added on the
 * way in and taken off on the way out.
 */
#include "engine/time/DateTime.h"
#include <ctime>
#include "engine/object/Math.h"
#include <fmt/core.h>
#include <chrono>
#include <cmath>

using Days = std::chrono::sys_days;
static constexpr std::int64_t daysBeforeUnix = 719'162;  // from 0001-01-01 to 1970-01-01
static constexpr std::int64_t secondsBeforeUnix = daysBeforeUnix * 86400;

TimeSpan TimeSpan::FromSeconds(double seconds) { return {Saturate<std::int64_t>(std::round(seconds * perSecond))}; }

std::optional<DateTime> DateTime::FromParts(const Parts& parts) {
    std::chrono::year_month_day date{std::chrono::year(parts.year), std::chrono::month(unsigned(parts.month)),
                                     std::chrono::day(unsigned(parts.day))};
    auto isIn = [](int value, int limit) { return value >= 0 && value < limit; };
    // date.ok() knows the length of each month, leap years included. The limit of 9999 keeps the
    // year to the four digits of the text form.
    if (parts.year < 1 || parts.year > 9999 || !date.ok()) return {};
    if (!isIn(parts.hour, 24) || !isIn(parts.minute, 60) || !isIn(parts.second, 60)) return {};
    std::int64_t days = Days(date).time_since_epoch().count() + daysBeforeUnix;
    return DateTime{(((days * 24 + parts.hour) * 60 + parts.minute) * 60 + parts.second) * TimeSpan::perSecond};
}

DateTime::Parts DateTime::GetParts() const {
    // Drops the fraction of a second. A rest of 15656 gives 4 hours, 260 % 60 = 20 minutes and 56
    // seconds.
    std::int64_t seconds = ticks / TimeSpan::perSecond, day = seconds / 86400, rest = seconds % 86400;
    std::chrono::year_month_day date{Days(std::chrono::days(day - daysBeforeUnix))};
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())),
            int(rest / 3600), int(rest / 60 % 60), int(rest % 60)};
}

DateTime DateTime::FromUnixSeconds(double seconds) {
    return {Saturate<std::int64_t>((seconds + double(secondsBeforeUnix)) * TimeSpan::perSecond)};
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    static constexpr std::string_view pattern = "0000-00-00T00:00:00";
    if (text.size() != pattern.size()) return {};
    int numbers[6] = {}, part = 0;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        bool isDigit = text[i] >= '0' && text[i] <= '9';
        // A digit must stand exactly where the pattern has a 0, and any other character must equal
        // the pattern's.
        if (isDigit != (pattern[i] == '0') || (!isDigit && text[i] != pattern[i])) return {};
        if (isDigit) numbers[part] = numbers[part] * 10 + (text[i] - '0');
        else ++part;
    }
    return FromParts({numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]});
}

DateTime DateTime::ToLocal() const {
    // The zone's offset is looked up for this very instant, so daylight saving counts as it does
    // then.
    std::time_t seconds = std::time_t((*this - FromUnixSeconds(0)).TotalSeconds());
    std::tm local{};
    localtime_r(&seconds, &local);
    return *this + TimeSpan::FromSeconds(double(local.tm_gmtoff));
}

std::string DateTime::ToText() const {
    auto [year, month, day, hour, minute, second] = GetParts();
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", year, month, day, hour, minute, second);
}
