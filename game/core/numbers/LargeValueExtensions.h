// Functions on LargeValue, above all for growth over levels and purchases: baseValue * LargeValueExtensions::Pow(1.15f, level).
#pragma once
#include "game/core/numbers/LargeValue.h"

namespace LargeValueExtensions {

/// Works beyond the range of a double. Anything to the power of 0 is 1, also 0.
LargeValue Pow(const LargeValue& base, int exponent);
inline LargeValue SubtractProperly(const LargeValue& number, const LargeValue& subtractNumber) { return number - subtractNumber; }
/// Raises the small value to at least one unit of the large value's magnitude: next to 2M, 300 becomes 1M.
LargeValue AdjustMagnitude(const LargeValue& small, const LargeValue& large);

}
