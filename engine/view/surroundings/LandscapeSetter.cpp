#include "engine/view/surroundings/LandscapeSetter.h"
#include "engine/data/Registry.h"

REGISTER(LandscapeSetter);
