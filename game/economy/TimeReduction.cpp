#include "game/economy/TimeReduction.h"
#include "engine/object/Math.h"
#include <cmath>

/// Rounds up to whole blocks, so that finishing early is never free.
int TimeReduction::GetPriceToComplete(float remainingMinutes) const {
    float blocks = std::ceil(remainingMinutes / float(std::max(1, EveryXMinutesTime)));
    return Saturate<int>(double(BaseValueTimeComplete) * double(blocks));
}
