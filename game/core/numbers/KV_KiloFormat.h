// Whatever is on the screen, money as well as damage: 999, 1.5K, 12.34M, 3aa. LargeValue has letters of its own for content and
// saves. Cut off, never rounded up, so that nobody sees more than he has; what he must pay is rounded up.
#pragma once
#include <string>

struct KV_KiloFormat {
    /// Two decimals; below 1 four, unless it is a case for two there as well.
    static std::string FormatNumber(double value, bool twoCases = true);
    /// Writes what percentages were added to: 10 and 30% are 13, though 1.3 has no exact float and cutting off would leave 12.99.
    static std::string FormatStrength(double value) { return FormatNumber(value * (1 + 1e-6)); }
    /// Whole numbers up to 1000, then two decimals.
    static std::string FormatNumberNoCase(double value);
    /// The same, rounded up: whoever sees as much in his wallet can pay it.
    static std::string FormatPrice(double value);
    /// Three digits, for what is read in passing: 999, 1.5K, 12.3M, 121M.
    static std::string FormatShort(double value);
    /// One decimal.
    static std::string FormatNumberLessDecial(double value);
};
