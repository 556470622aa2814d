#include "game/hero/training/TreeTrainingTimeReduction.h"
#include "engine/data/Registry.h"
#include "engine/object/Math.h"

REGISTER(TreeTrainingTimeReduction);

int TreeTrainingTimeReduction::GetPriceToComplete(float remainingMinutes) const {
    return BaseValueTimeComplete * Saturate<int>(std::ceil(remainingMinutes / float(std::max(1, EveryXMinutesTime))));
}
