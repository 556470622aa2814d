#include "game/audio_fx/vibration/VibrationSO.h"
#include "engine/data/Registry.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(VibrationSO);

void VibrationSO::Vibrate() { GameBoxHelper::StartVibration(haptic); }
