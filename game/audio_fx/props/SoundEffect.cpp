#include "game/audio_fx/props/SoundEffect.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioManager.h"

REGISTER(SoundEffect);

bool SoundEffect::IsOn() {
    KV_AudioManager* manager = KV_AudioManager::I();
    return !manager || manager->IsFxEnabled();
}

void SoundEffect::Play() {
    if (isPlaying || !IsOn()) return;
    isPlaying = true;
    if (source) source->Stop(), source->Play();  // it may have begun by itself
}
void SoundEffect::Stop() {
    isPlaying = false;
    if (source) source->Stop();
}

void SoundEffect::OnEnable() {
    if (auto* manager = KV_AudioManager::I()) manager->OnChangeAudioFXStatus.Register(this, &SoundEffect::FollowSwitch);
    if (source) source->SetEnabled(IsOn());
    if (background) Play();
    else Stop();
}
void SoundEffect::OnDisable() {
    if (auto* manager = KV_AudioManager::I()) manager->OnChangeAudioFXStatus.Unregister(this, &SoundEffect::FollowSwitch);
}

void SoundEffect::FollowSwitch() {
    if (source) source->SetEnabled(IsOn());
    if (IsOn()) Play();
    else Stop();
}
