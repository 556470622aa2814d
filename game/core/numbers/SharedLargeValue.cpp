/*
 * Registers the shared variable for LargeValue under the name SharedLargeValue.
 */
#include "game/core/numbers/SharedLargeValue.h"
#include "engine/data/Registry.h"

REGISTER_AS(SharedVariable<LargeValue>, SharedLargeValue);
