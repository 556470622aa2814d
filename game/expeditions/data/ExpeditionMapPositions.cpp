/*
 * Registers the asset type that holds the cities' map positions.
 */
#include "game/expeditions/data/ExpeditionMapPositions.h"
#include "engine/data/Registry.h"

REGISTER(ExpeditionMapPositions);
