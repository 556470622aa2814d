#include "game/audio_fx/props/Rotators.h"
#include "engine/data/Registry.h"

REGISTER(AutoRotator);
REGISTER(KV_AutoRotatorUnscaled);
