#include "game/audio_fx/vibration/KV_VibrationManager.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/shared/Hear.h"
#include "engine/system/Log.h"

REGISTER_AS(KV_HapticTypeEvent, KV_HapticTypeEvent);
REGISTER(KV_VibrationManager);

void KV_VibrationManager::OnEnable() {
    vibrationOn->SetValue(Preferences::Plain().GetInt(vibrationKey, 1) == 1);
    Listen(true);
}
void KV_VibrationManager::Listen(bool isOn) {
    Hear(vibrationOn->onChange, isOn, this, &KV_VibrationManager::Save);
    Hear(onVibrationStatusChange, isOn, this, &KV_VibrationManager::Save);
    Hear(requestVibration, isOn, this, &KV_VibrationManager::StartVibration);
}
void KV_VibrationManager::OnFirstFrame() { Statics<Haptics>().isEnabled = true; }

void KV_VibrationManager::StartVibration(HapticType type) {
    if (!vibrationOn->GetValue()) return;
    Statics<Haptics>().Play(type);
    if (showLogs) Log::Info("<color=#ffb8e0>Vibration {0}</color>", EnumName(type));
}
void KV_VibrationManager::CustomLoop(float intensity, float, float duration) { Statics<Haptics>().PlayContinuous(intensity, duration); }
void KV_VibrationManager::StopLoop() { Statics<Haptics>().StopContinuous(); }
void KV_VibrationManager::Save() {
    Preferences::Plain().SetInt(vibrationKey, vibrationOn->GetValue());
}
