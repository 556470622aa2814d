/*
 * Turns durations into text, rewrites strings for keys and names, and compares distances. The
 * functions keep no state, and apart from Chance their results depend on the arguments alone or,
 * for some texts, on the language. The overloads for durations meet in HoursMinutesSeconds, while
 * ShortTime picks its own form by the largest unit that is left.
 */
#include "game/core/library/Utility.h"
#include "engine/object/SceneObject.h"
#include "engine/text/Ascii.h"
#include "engine/text/Texts.h"
#include <fmt/compile.h>
#include <algorithm>
#include <cmath>

// A percentage of 25 succeeds for shares below 0.25. Values outside 0 to 100 count as the nearer
// end.
bool Utility::Chance(float percentage) { return Random::Share() < std::clamp(percentage, 0.f, 100.f) / 100; }

static std::string HoursMinutesSeconds(int hours, int minutes, int seconds) {
    return fmt::format("{}h {}m {}s", hours, minutes, seconds);
}
static constexpr const char* nothingLeft = "00h 00m 00s";

std::string Utility::FormatMinutesTime(float minutes) {
    // Rounds to whole milliseconds, because a float can lie just below the value meant: 0.7
    // minutes would be cut to 41 seconds, but rounded it is 42.
    return FormatSpanTime(TimeSpan{std::llround(double(minutes) * 60'000) * (TimeSpan::perSecond / 1000)});
}

std::string Utility::FormatSpanTime(TimeSpan span) {
    // Only a negative span gives the padded text. Zero gives "0h 0m 0s".
    return span < TimeSpan() ? nothingLeft : HoursMinutesSeconds(span.Hours(), span.Minutes(), span.Seconds());
}

std::string Utility::FormatSpanTime(const KV_Time& time) {
    return time.GetTotalMinutes() < 0 ? nothingLeft : HoursMinutesSeconds(time.Hour, time.Minutes, time.Seconds);
}

std::string Utility::ShortTime(double seconds) {
    // Rounds up, so a countdown shows "0:01" while 0.2 seconds are left and "0:00" only at the
    // end. Negative time counts as 0.
    TimeSpan left = TimeSpan::FromSeconds(std::ceil(std::max(0.0, seconds)));
    if (left.Days() > 0) return "Time.Short"_text.Get(left.Days(), left.Hours());
    if (left.Hours() > 0) return fmt::format(FMT_COMPILE("{}:{:02}:{:02}"), left.Hours(), left.Minutes(), left.Seconds());
    return fmt::format(FMT_COMPILE("{}:{:02}"), left.Minutes(), left.Seconds());
}

// Anything below 1 becomes 0, negative hours included.
float Utility::ToHour(double hours) { return hours < 1 ? 0 : std::trunc(float(hours)); }

/// Whether a new word begins at that index, as in "healthBar", "IAPPack", "gold10" or "2XBoost".
static bool BeginsWord(std::string_view text, std::size_t at) {
    using namespace Ascii;
    // The index must be at least 1, since the character before it is read. At the end of the text
    // a space stands in for the next character.
    char before = text[at - 1], here = text[at], after = at + 1 < text.size() ? text[at + 1] : ' ';
    bool isLetter = IsLetter(here), wasLetter = IsLetter(before);
    // In "IAPPack" only the second P begins a word, as a capital between a capital and a small
    // letter. That keeps "IAP" together.
    return (IsUpper(here) && (IsLower(before) || (IsUpper(before) && IsLower(after)))) ||
           (IsDigit(here) && wasLetter) || (isLetter && IsDigit(before));
}

std::string Utility::ToSnakeCase(std::string_view text) {
    while (!text.empty() && Ascii::IsSpace(text.front())) text.remove_prefix(1);
    while (!text.empty() && Ascii::IsSpace(text.back())) text.remove_suffix(1);
    std::string snake;
    for (std::size_t i = 0; i < text.size(); ++i) {
        bool isGap = Ascii::IsSpace(text[i]) || text[i] == '_';
        // A run of spaces or underscores gives a single underscore: "Gold  Coin" becomes
        // "gold_coin".
        if ((isGap || (i > 0 && BeginsWord(text, i))) && !snake.ends_with('_')) snake += '_';
        if (!isGap) snake += Ascii::ToLower(text[i]);
    }
    return snake;
}

static constexpr std::string_view blanks = " \t\r\n";
bool Utility::IsBlank(std::string_view text) { return text.find_first_not_of(blanks) == text.npos; }

std::string Utility::Trim(std::string_view text) {
    // In blank text nothing is found, and the limit to the text's size then removes all of it.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    // If nothing is left, the search returns npos, and adding 1 wraps it to 0, which gives an
    // empty string.
    return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}

std::vector<std::string> Utility::Split(std::string_view text, char at) {
    std::vector<std::string> parts;
    while (!text.empty()) {
        std::string_view part = text.substr(0, text.find(at));
        // Removes the part together with its separator. The last part has none, hence the limit.
        // Splitting "a,,b" at the comma gives "a" and "b".
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        if (!part.empty()) parts.emplace_back(part);
    }
    return parts;
}

std::string Utility::ToUpper(std::string_view text) {
    std::string upper(text);
    for (char& letter : upper) letter = Ascii::ToUpper(letter);
    return upper;
}
std::string Utility::ToLower(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) letter = Ascii::ToLower(letter);
    return lower;
}

float Utility::GetDistance(const SceneObject& a, const SceneObject& b) {
    return glm::distance(a.GetPosition(), b.GetPosition());
}

bool Utility::IsDistanceLess(const SceneObject& a, const SceneObject& b, float distance) {
    // Compares straight distances between positions, with the limit itself included.
    return GetDistance(a, b) <= distance;
}
