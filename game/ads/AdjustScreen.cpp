#include "game/ads/AdjustScreen.h"
#include "engine/data/Registry.h"

REGISTER(AdjustScreen);
