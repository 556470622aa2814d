#include "game/economy/TimeReduction.h"
#include "engine/object/Math.h"
#include <cmath>

/// The price is never so low that it turns into a gift.
int TimeReduction::GetPriceToComplete(float remainingMinutes) const {
    float blocks = std::ceil(remainingMinutes / float(std::max(1, EveryXMinutesTime)));
    return Saturate<int>(double(BaseValueTimeComplete) * double(blocks));
}
