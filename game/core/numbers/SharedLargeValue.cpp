#include "game/core/numbers/SharedLargeValue.h"
#include "engine/data/Registry.h"

REGISTER_AS(SharedVariable<LargeValue>, SharedLargeValue);
REGISTER_AS(SharedConstant<LargeValue>, ConstantLargeValue);
REGISTER_AS(SharedEvent<LargeValue>, SharedLargeValueEvent);
