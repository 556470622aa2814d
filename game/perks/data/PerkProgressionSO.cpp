#include "game/perks/data/PerkProgressionSO.h"
#include "engine/data/Registry.h"

REGISTER(PerkProgressionSO);
