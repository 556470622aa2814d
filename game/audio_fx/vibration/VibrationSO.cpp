#include "game/audio_fx/vibration/VibrationSO.h"
#include "engine/data/Registry.h"

REGISTER(VibrationSO);

void VibrationSO::Vibrate() {}
