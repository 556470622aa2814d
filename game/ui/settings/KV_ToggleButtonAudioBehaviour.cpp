/*
 * Ties a Toggle to the sound effects or the music of the KV_AudioManager: enabling reads the
 * manager's state into the toggle, and a change of the toggle writes it back.
 */
#include "game/ui/settings/KV_ToggleButtonAudioBehaviour.h"
#include "engine/ui/Toggle.h"
#include "game/audio_fx/sound/KV_AudioManager.h"

REGISTER(KV_ToggleButtonAudioBehaviour);

void KV_ToggleButtonAudioBehaviour::OnFirstFrame() { Get<Toggle>()->onChange.Register(this, &KV_ToggleButtonAudioBehaviour::Change); }

void KV_ToggleButtonAudioBehaviour::OnEnable() {
    // Set silently, as this only shows the state and is no choice of the player.
    if (auto* manager = KV_AudioManager::I()) Get<Toggle>()->SetSilently(audioType == AudioType::FX ? manager->IsFxEnabled() : manager->IsBackgroundEnabled());
}

void KV_ToggleButtonAudioBehaviour::Change(bool isOn) {
    auto* manager = KV_AudioManager::I();
    if (!manager) return;
    if (audioType == AudioType::FX) manager->SetFxEnabled(isOn);
    else manager->SetBackgroundEnabled(isOn);
}
