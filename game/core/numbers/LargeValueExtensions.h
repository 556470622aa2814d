// Growth over levels and purchases: baseValue * LargeValueExtensions::Pow(1.15f, level).
#pragma once
#include "game/core/numbers/LargeValue.h"

namespace LargeValueExtensions {

/// The power 0 is 1, also of 0. Goes on where a double would overflow.
LargeValue Pow(const LargeValue& base, int exponent);
inline LargeValue SubtractProperly(const LargeValue& number, const LargeValue& subtractNumber) { return number - subtractNumber; }
/// The small one counts at least as one unit of the larger one's magnitude: next to 2M, 300 is 1M.
LargeValue AdjustMagnitude(const LargeValue& small, const LargeValue& large);

}
