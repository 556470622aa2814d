/*
 * Raises a LargeValue to whole powers and lifts small amounts to the magnitude of larger ones.
 */
#include "game/core/numbers/LargeValueExtensions.h"
#include <cmath>

LargeValue LargeValueExtensions::Pow(const LargeValue& base, int exponent) {
    if (exponent == 0) return 1;
    if (exponent == 1 || base.IsZero()) return base;
    double power = std::pow(double(base), exponent);
    // The last check matters because a base beyond a double was cut to the largest one, whose
    // negative powers may still look valid.
    if (power != 0 && std::isfinite(power) && LargeValue(double(base)) == base) return power;
    // 1.15 to the power of 10000 is too large, but half of it, 5000, fits. Exponent -5 becomes -2
    // twice and 1 / base once.
    LargeValue half = Pow(base, exponent / 2);  // out of a double's range
    LargeValue odd = exponent % 2 == 0 ? LargeValue(1) : exponent > 0 ? base : 1 / base;
    return half * half * odd;
}

LargeValue LargeValueExtensions::AdjustMagnitude(const LargeValue& small, const LargeValue& large) {
    int magnitude = large.GetParts().magnitude;
    return small.GetParts().magnitude < magnitude ? std::max(small, LargeValue(1, magnitude)) : small;
}
