#include "game/allies/data/AllyData.h"
#include "engine/data/Registry.h"

REGISTER(AllyData);
