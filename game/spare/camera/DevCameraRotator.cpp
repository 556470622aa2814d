/*
 * Registers the turntable; its turning is inherited from KV_AutoRotator.
 */
#include "game/spare/camera/DevCameraRotator.h"
#include "engine/data/Registry.h"

REGISTER(DevCameraRotator);
