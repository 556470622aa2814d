#include "game/hero/battle/DamageController.h"
#include "engine/data/Registry.h"

REGISTER(DamageController);
