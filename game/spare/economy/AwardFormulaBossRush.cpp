/*
 * Registers a linear award: base 20 at difficulty 3 gives 60.
 */
#include "game/spare/economy/AwardFormulaBossRush.h"
#include "engine/data/Registry.h"

REGISTER(AwardFormulaBossRush);
