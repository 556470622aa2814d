/*
 * Writes numbers by a pattern and puts them into the placeholders of texts. NumberText settles the
 * special cases, then Write lets a Pattern say how many digits to show and a Decimal round and
 * supply them. FillText parses a text's placeholders and has each TextValue append itself.
 * FindPlaces runs the same FillText on marker letters, so both agree on what a placeholder is.
 */
#include "engine/text/NumberText.h"
#include <fmt/format.h>
#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>

namespace {

/// A positive number as its digits, 15 of them at most, and where the point lies.
struct Decimal {
    std::string digits;
    int point;  // how many digits stand before it; may be negative

    explicit Decimal(double value) {
        char text[32] = {};  // "1.23450000000000e+03"; no memory is allocated, since damage numbers are written in every frame
        // 14 decimals after the first digit make 15 digits. 1234.5 has the exponent 3 and so point
        // 4; 0.05 has the exponent -2 and so point -1.
        std::to_chars(text, std::end(text), value, std::chars_format::scientific, 14);
        point = std::atoi(std::strchr(text, 'e') + 1) + 1;
        // Leaves out the point, which is text[1].
        digits.assign(text, 1).append(text + 2, 14);
    }
    /// Half a unit rounds up.
    void Round(int decimals) {
        // How many leading digits survive. At 0 the first digit alone decides: 0.5 without
        // decimals becomes 1. Below 0 the number is less than a tenth of the last unit shown, and
        // vanishes.
        int keep = point + decimals;
        if (keep >= int(digits.size())) return;
        bool isUp = keep >= 0 && digits[keep] >= '5';
        digits.resize(std::size_t(std::max(keep, 0)));
        if (!isUp) return;
        // Carries through trailing nines. 9.99 to one decimal keeps "99", which turns into "00"; a
        // 1 goes in front and the point moves, which gives 10.0.
        auto last = std::find_if(digits.rbegin(), digits.rend(), [](char digit) { return digit != '9'; });
        std::fill(digits.rbegin(), last, '0');
        if (last != digits.rend()) {
            ++*last;
        } else {
            digits.insert(digits.begin(), '1');
            ++point;
        }
    }
    char At(int place) const {  // 0 is the first before the point, -1 the first after it
        // Places beyond the stored digits on either side read as '0', so callers may ask for any
        // place.
        int index = point - 1 - place;
        return index >= 0 && index < int(digits.size()) ? digits[index] : '0';
    }
};

struct Pattern {
    std::string_view before, after;  // letters around the number
    int leastDigits = 0, leastDecimals = 0, mostDecimals = 0;

    explicit Pattern(std::string_view text) {
        // "x0.0#%" splits into "x", "0.0#" and "%": at least one digit, and one or two decimals.
        std::size_t start = std::min(text.find_first_of("0#."), text.size());
        std::size_t end = std::min(text.find_first_not_of("0#.", start), text.size());
        before = text.substr(0, start);
        after = text.substr(end);
        std::string_view number = text.substr(start, end - start);
        std::string_view whole = number.substr(0, number.find('.'));
        // Without a point this would start past the end, and substr would throw; the minimum gives
        // an empty part.
        std::string_view decimals = number.substr(std::min(whole.size() + 1, number.size()));
        leastDigits = int(std::ranges::count(whole, '0'));
        leastDecimals = int(std::ranges::count(decimals, '0'));
        mostDecimals = int(decimals.size());
    }
    Pattern(int decimals) : leastDigits(1), leastDecimals(decimals), mostDecimals(decimals) {}
};

std::string Write(double value, const Pattern& pattern) {
    Decimal number(std::abs(value));
    number.Round(pattern.mostDecimals);
    std::string text;
    // With "#.##" and 0.5 both limits are 0, so nothing is written before the point: ".5".
    for (int place = std::max(number.point, pattern.leastDigits) - 1; place >= 0; --place)
        if (place < pattern.leastDigits || place < number.point) text += number.At(place);
    // Drops zeros at the end, but not those that the pattern demands: 2.5 is "2.5" with "0.##" and
    // "2.50" with "0.00".
    int decimals = pattern.mostDecimals;
    while (decimals > pattern.leastDecimals && number.At(-decimals) == '0') --decimals;
    if (decimals > 0) text += '.';
    for (int place = 1; place <= decimals; ++place) text += number.At(-place);
    // Judged after rounding, so that -0.001 with "0.00" shows "0.00" and not "-0.00".
    bool isZero = text.find_first_not_of("0.") == std::string::npos;
    std::string all = value < 0 && !isZero ? "-" : "";
    return all.append(pattern.before).append(text).append(pattern.after);
}

}  // namespace

std::string NumberText(double value, std::string_view pattern) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-∞" : "∞";
    // The comparison turns -0.0 into 0, which would otherwise show its sign.
    if (pattern.empty()) return fmt::format("{}", value == 0 ? 0 : value);
    bool isFixed = pattern.size() == 2 && (pattern[0] == 'F' || pattern[0] == 'N') && pattern[1] >= '0' && pattern[1] <= '9';
    return Write(value, isFixed ? Pattern(pattern[1] - '0') : Pattern(pattern));
}

TextValue::TextValue(float value) : number(value) {  // six digits: 0.1f is to show "0.1", not 0.100000001
    // Whole numbers skip the six digits, which would turn 1234567 into 1234570.
    if (value == std::trunc(value)) return;
    std::string digits = fmt::format("{:.6g}", value);
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
}

void TextValue::AddTo(std::string& to, std::string_view pattern) const {
    if (isText) to += text;
    else to += NumberText(number, pattern);
}

std::string FillText(std::string_view pattern, std::span<const TextValue> values) {
    std::string text;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        char letter = pattern[i];
        bool isDouble = i + 1 < pattern.size() && pattern[i + 1] == letter;
        if ((letter == '{' || letter == '}') && isDouble) {
            text += letter;
            ++i;
            continue;
        }
        // A single '}' finds no end here, so it is copied like any other letter.
        std::size_t end = letter == '{' ? pattern.find('}', i) : pattern.npos;
        std::string_view inside = end == pattern.npos ? "" : pattern.substr(i + 1, end - i - 1);
        std::size_t number = 0;
        auto [rest, error] = std::from_chars(inside.data(), inside.data() + inside.size(), number);
        inside.remove_prefix(std::size_t(rest - inside.data()));
        // A name, a number without a value or other letters after the number make it no
        // placeholder. Then only the brace is copied, and the loop goes on with what follows it.
        bool isPlace = error == std::errc() && number < values.size() && (inside.empty() || inside[0] == ':');
        if (isPlace) {
            values[number].AddTo(text, inside.substr(std::min<std::size_t>(1, inside.size())));
            // The loop's own step then passes the '}'.
            i = end;
        } else {
            text += letter;
        }
    }
    return text;
}

unsigned FindPlaces(std::string_view pattern) {
    // Each value is one letter that no ordinary text contains; those that come out show which
    // places were used. Only {0} to {7} can be found.
    constexpr std::string_view marks = "\1\2\3\4\5\6\7\b";
    std::vector<TextValue> values;
    for (std::size_t i = 0; i < marks.size(); ++i) values.emplace_back(marks.substr(i, 1));
    unsigned places = 0;
    for (char letter : FillText(pattern, std::span<const TextValue>(values)))
        if (std::size_t place = marks.find(letter); place != marks.npos) places |= 1u << place;
    return places;
}
