#include "game/economy/crates/CrateManager.h"
#include "engine/data/Registry.h"

REGISTER(CrateManager);
