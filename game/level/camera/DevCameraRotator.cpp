#include "game/level/camera/DevCameraRotator.h"
#include "engine/data/Registry.h"

REGISTER(DevCameraRotator);
