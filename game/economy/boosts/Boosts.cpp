#include "engine/data/Registry.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/Speed2XBoost.h"

REGISTER(BoostSO);
REGISTER(Speed2XBoost);
