/*
 * Shortens large numbers for display, such as 1500 to 1.5K. Each function first turns away
 * infinity and NaN or handles small values itself, then lets Shortened find the power of 1000 and
 * its suffix. They differ in how many decimals they show and in whether they cut off or, as
 * FormatPrice does, round up.
 */
#include "game/core/numbers/KV_KiloFormat.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include <cmath>

/// Splits a number from 1 on into 1 to 1000 times a power of 1000.
struct Shortened {
    double share, whole;
    double cutOff;  // share, cut off after two decimals
    std::string suffix;

    explicit Shortened(double value) {
        // For 1500 the power is 1 and the share 1.5. The value must be at least 1: a smaller one
        // gives a negative power, for which SuffixOf has no entry.
        int power = int(std::floor(std::log(value) / std::log(1000.0)));
        share = value / std::pow(1000.0, power);
        whole = std::trunc(share);
        cutOff = std::floor(share * 100) / 100;
        suffix = SuffixOf(power);
    }
    static std::string SuffixOf(int power) {
        static constexpr const char* units[] = {"", "K", "M", "B", "T"};
        if (power < int(std::size(units))) return units[power];
        // After T the suffixes are pairs of letters: power 5 is "aa", 6 is "ab" and 31 is "ba".
        int letters = power - int(std::size(units));
        return {char('a' + letters / 26), char('a' + letters % 26)};
    }
};

/// Logs an error for infinity and NaN, which come from a mistake in some calculation.
static bool CanShorten(double value, const char* function) {
    if (std::isfinite(value)) return true;
    Log::Error("Error on function {}. Value: {}", function, value);
    return false;
}

std::string KV_KiloFormat::FormatNumber(double value, bool twoCases) {
    if (!CanShorten(value, "FormatNumber")) return NumberText(value);
    if (value <= 0) return "0";
    if (value < 1) return NumberText(value, twoCases ? "0.##" : "0.####");
    Shortened number(value);
    // Uses the cut-off share, so 1999 shows as 1.99K and not as 2K.
    return NumberText(number.cutOff, "0.##") + number.suffix;
}

std::string KV_KiloFormat::FormatNumberNoCase(double value) {
    if (!CanShorten(value, "FormatNumberNoCase")) return NumberText(value);
    if (value < 1) return "0";
    Shortened number(value);
    // Up to 1000 the fraction is dropped, so 999.9 gives 999. Above that two decimals stay: 1250
    // gives 1.25K.
    return NumberText(value > 1000 ? number.cutOff : number.whole, "#.##") + number.suffix;
}

std::string KV_KiloFormat::FormatPrice(double value) {
    if (value <= 1000 || !CanShorten(value, "FormatPrice")) return FormatNumberNoCase(std::ceil(value));
    Shortened number(value);
    // Rounds up, so that a price doesn't look lower than it is: 1234 has 123.4 hundredths, which
    // become 124 and show as 1.24K.
    double hundredths = std::ceil(number.share * 100 - 1e-6);  // 1100 is 1.1K, although 1.1 has no exact double
    // 999,999 rounds up to 1000K, which is shown as 1M. The factor lifts the value just past the
    // next power of 1000, so that its suffix is the one taken.
    if (hundredths >= 100000) return "1" + Shortened(value * 1.001).suffix;
    return NumberText(hundredths / 100, "0.##") + number.suffix;
}

std::string KV_KiloFormat::FormatNumberLessDecial(double value) {
    if (!CanShorten(value, "FormatNumberLessDecial")) return NumberText(value);
    if (value <= 0) return "0";
    if (value < 1) return NumberText(value, "0.#");
    Shortened number(value);
    return NumberText(number.cutOff, "0.#") + number.suffix;
}

std::string KV_KiloFormat::FormatShort(double value) {
    if (!CanShorten(value, "FormatShort")) return NumberText(value);
    if (value < 10) return FormatNumberLessDecial(value);
    Shortened number(value);
    // Keeps about three digits by cutting off: 1234 gives 1.23K, 12,345 gives 12.3K and 123,456
    // gives 123K. From 10 up to 1000 no decimals are shown.
    const double steps = value < 1000 || number.share >= 100 ? 1 : number.share >= 10 ? 10 : 100;
    return NumberText(std::floor(number.share * steps) / steps, "0.##") + number.suffix;
}
