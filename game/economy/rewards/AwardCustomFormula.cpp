/*
 * Registers the base type of the formulas, which has no curve itself.
 */
#include "game/economy/rewards/AwardCustomFormula.h"
#include "engine/data/Registry.h"

REGISTER(AwardCustomFormula);
