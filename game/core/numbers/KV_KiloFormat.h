// Writes numbers for the screen, such as money and damage: 999, 1.5K, 12.34M, 3aa. Amounts are cut off, never rounded up, so
// that the player never sees more than he has; prices are rounded up. LargeValue uses other letters, for content and saves.
#pragma once
#include <string>

struct KV_KiloFormat {
    /// Two decimals. Below 1 also two, or four if twoCases is false.
    static std::string FormatNumber(double value, bool twoCases = true);
    /// For a value to which percentages were added: 10 and 30% are 13, where cutting off the inexact float would leave 12.99.
    static std::string FormatStrength(double value) { return FormatNumber(value * (1 + 1e-6)); }
    /// Whole numbers up to 1000, then two decimals.
    static std::string FormatNumberNoCase(double value);
    /// The same, rounded up, so that the player can pay a price if his wallet shows as much.
    static std::string FormatPrice(double value);
    /// At most three digits, for numbers that are read at a glance: 999, 1.5K, 12.3M, 121M.
    static std::string FormatShort(double value);
    /// One decimal.
    static std::string FormatNumberLessDecial(double value);
};
