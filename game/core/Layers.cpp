#include "game/core/Layers.h"
#include "engine/data/Registry.h"
#include "engine/physics/LayerMask.h"

REGISTER_LAYERS(Layer);
