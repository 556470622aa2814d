/*
 * Carries the arithmetic that Scaled can't finish at once, the split into powers of 1000, and the
 * text and JSON forms. Normalised gives a value one single pair of number and scale, on which
 * comparing for equality and order relies. GetParts feeds ToStringFormat and Write, while Parse
 * goes the other way through the constructor with a magnitude. Both directions must agree on the
 * names of magnitudes.
 */
#include "game/core/numbers/LargeValue.h"
#include "engine/data/Registry.h"
#include "engine/text/NumberText.h"
#include <charconv>
#include <cmath>

LargeValue::LargeValue(double coefficient, int magnitude) : LargeValue(coefficient) {
    constexpr int step = 50;  // 1000^50 is a number that a double can hold
    // From 1000^103 on, the power itself would overflow a double, so it is applied in steps: 120
    // becomes 50, 50 and 20.
    for (; magnitude > step; magnitude -= step) *this *= 1e150;
    for (; magnitude < -step && !IsZero(); magnitude += step) *this /= 1e150;
    magnitude < 0 ? *this /= std::pow(10.0, -3 * magnitude) : *this *= std::pow(10.0, 3 * magnitude);
}

// Moves factors of 2^512 from number to scale or back: 2^600 at scale 0 becomes 2^88 at scale 1,
// and 0.5 at scale 1 becomes 2^511 at scale 0. A negative scale is raised to 0 by dividing, so a
// tiny value ends as a fraction or as 0.
LargeValue LargeValue::Normalised(double number, std::int64_t scale) {
    if (number == 0 || !std::isfinite(number)) return {};
    while (std::abs(number) >= limit || scale < 0) {
        number /= limit;
        ++scale;
        if (number == 0) return {};
    }
    while (scale > 0 && std::abs(number) < 1) {
        number *= limit;
        --scale;
    }
    return {number, scale, AsItIs()};
}

LargeValue LargeValue::AddUnlike(const LargeValue& a, const LargeValue& b) {
    auto [large, small] = a.scale > b.scale ? std::tie(a, b) : std::tie(b, a);
    if (large.scale - small.scale > 1) return large;  // the small number is less than the large one's last digit
    return Scaled(large.number + small.number / limit, large.scale);
}

double LargeValue::ToDouble() const {
    if (scale == 0) return number;
    // Scale 2 starts at 2^1024, just above the largest double.
    double whole = scale == 1 ? number * limit : std::copysign(INFINITY, number);
    return std::isfinite(whole) ? whole : std::copysign(std::numeric_limits<double>::max(), number);
}

LargeValue::Parts LargeValue::GetParts() const {
    LargeValue rest = *this;
    Parts parts;
    for (; rest.scale > 0; parts.magnitude += 50) rest /= 1e150;
    // Reached only with magnitude 0: a scale above 0 means at least 2^512, about 1.3e154, which
    // leaves more than 1000 after the last division.
    if (std::abs(rest.number) < 1000) return {rest.number, parts.magnitude};
    int power = int(std::log10(std::abs(rest.number)) / 3);
    parts.coefficient = rest.number / std::pow(10.0, 3 * power);
    if (std::abs(parts.coefficient) >= 1000) {  // rounding error of the logarithm
        parts.coefficient /= 1000;
        ++power;
    }
    if (std::abs(parts.coefficient) < 1) {
        parts.coefficient *= 1000;
        --power;
    }
    parts.magnitude += power;
    return parts;
}

static constexpr std::string_view firstMagnitudes[] = {"", "K", "M", "B", "T"};

/// Magnitudes after T are named like the columns of a spreadsheet: a to z, aa to zz, aaa.
static std::string NameOfMagnitude(int magnitude) {
    if (magnitude < int(std::size(firstMagnitudes))) return std::string(firstMagnitudes[magnitude]);
    std::string name;
    // There is no letter for zero, hence the rest - 1: magnitude 31 has rest 27, which gives a,
    // then rest 1, which gives a again: aa.
    for (int rest = magnitude - 4; rest > 0; rest = (rest - 1) / 26) name.insert(name.begin(), char('a' + (rest - 1) % 26));
    return name;
}

static std::optional<int> MagnitudeOfName(std::string_view name) {
    auto first = std::ranges::find(firstMagnitudes, name);
    if (first != std::end(firstMagnitudes)) return int(first - firstMagnitudes);
    int letters = 0;
    for (char letter : name) {
        // Six letters fit an int, seven could overflow it. Case matters: B is 3 from the table, b
        // is 6.
        if (letter < 'a' || letter > 'z' || name.size() > 6) return {};
        letters = letters * 26 + letter - 'a' + 1;
    }
    return letters + 4;
}

std::string LargeValue::ToStringFormat(std::string_view format) const {
    auto [coefficient, magnitude] = GetParts();
    if (magnitude == 0) return NumberText(coefficient, format);
    // Cut off, never rounded up; the small addition makes 1150 1.150K, although 1.15 has no exact double.
    int thousandths = std::min(int(std::abs(coefficient) * 1000 + 1e-8), 999'999);
    std::string text = fmt::format("{}{}", coefficient < 0 ? "-" : "", thousandths / 1000);
    if (thousandths % 1000) text += fmt::format(".{:03}", thousandths % 1000);
    return text + NameOfMagnitude(magnitude);
}

std::optional<LargeValue> LargeValue::Parse(std::string_view text) {
    double coefficient = 0;
    auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), coefficient);
    // from_chars also accepts inf and nan, which the constructor would silently turn into 0.
    if (error != std::errc() || !std::isfinite(coefficient)) return {};
    auto magnitude = MagnitudeOfName({rest, text.data() + text.size()});
    return magnitude ? std::optional(LargeValue(coefficient, *magnitude)) : std::nullopt;
}

void ValueIo<LargeValue>::Read(LargeValue& value, const JsonValue& from, Reader& reader) {
    if (from.GetKind() == JsonKind::Whole || from.GetKind() == JsonKind::Float) value = from.GetNumber();
    else if (auto read = LargeValue::Parse(from.GetText())) value = *read;
    else reader.AddProblem(from, "expected a number, or one like \"1.5K\"");
}

void ValueIo<LargeValue>::Write(const LargeValue& value, JsonWriter& to, const Names&) {
    auto [coefficient, magnitude] = value.GetParts();
    // Beyond a double, number is only the largest double and differs from the value, so text with
    // letters is written instead.
    if (double number(value); LargeValue(number) == value) to.Number(number);
    else to.Text(fmt::format("{}{}", coefficient, NameOfMagnitude(magnitude)));
}
