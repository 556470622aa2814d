#include "game/allies/formation/AlliesController.h"
#include "engine/data/Registry.h"

REGISTER(AlliesController);
