#include "engine/data/Registry.h"
#include "game/economy/boosts/Speed2XBoost.h"

REGISTER(Speed2XBoost);
