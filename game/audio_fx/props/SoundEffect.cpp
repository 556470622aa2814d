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
    Restart();
}
void SoundEffect::Stop() {
    isPlaying = false;
    if (source) source->Stop();
}
void SoundEffect::Restart() {
    if (!source) return;
    source->Stop();
    source->Play();
}

void SoundEffect::OnEnable() {
    if (auto* manager = KV_AudioManager::I()) manager->OnChangeAudioFXStatus.Register(this, &SoundEffect::FollowSwitch);
    if (onPauseChange) onPauseChange->Register(this, &SoundEffect::FollowPause);
    if (source) source->SetEnabled(IsOn());
    if (background) Play();
    else Stop();
}
void SoundEffect::OnDisable() {
    if (auto* manager = KV_AudioManager::I()) manager->OnChangeAudioFXStatus.Unregister(this, &SoundEffect::FollowSwitch);
    if (onPauseChange) onPauseChange->Unregister(this, &SoundEffect::FollowPause);
    Stop();  // the source is silent while the object is off, and begins anew afterwards
}

void SoundEffect::FollowSwitch() {
    if (source) source->SetEnabled(IsOn());
    if (IsOn()) Play();
    else Stop();
}
void SoundEffect::FollowPause(bool isPaused) {
    if (!source) return;
    if (isPaused) source->Stop();
    else if (isPlaying && IsOn()) Restart();
}
