#include "game/perks/runtime/ShieldRuntime.h"
#include "engine/data/Registry.h"

REGISTER(ShieldRuntime);
