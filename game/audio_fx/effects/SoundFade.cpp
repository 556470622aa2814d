#include "game/audio_fx/effects/SoundFade.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/level/GameSpeed.h"

REGISTER(SoundFade);

void SoundFade::OnCreate() {
    audioSource = &GetObject().GetOrAdd<AudioSource>();
    if (sound) startVolume = sound->volume;
    if (gameSpeed) gameSpeed->Register(this, &SoundFade::OnChangeGameSpeed);
}

void SoundFade::OnEnable() {
    if (auto* manager = KV_AudioManager::I(); manager && manager->IsFxEnabled()) PlaySound();
}

void SoundFade::PlaySound() {
    if (!sound || !audioSource) return;
    timer = 0;
    isPlaying = true;
    audioSource->Stop();
    audioSource->clip = sound->GetSound();
    audioSource->volume = startVolume;
    if (gameSpeed) OnChangeGameSpeed(gameSpeed->GetValue());
    audioSource->Play();
}

void SoundFade::OnChangeGameSpeed(float speed) { if (audioSource) audioSource->pitch = speed; }

void SoundFade::OnFrame() {
    if (!isPlaying || !audioSource) return;
    timer += Time::Delta();
    if (timer < fadeStartTime) return;
    const float length = fadeEndTime - fadeStartTime, share = length == 0 ? 0 : std::clamp((timer - fadeStartTime) / length, 0.f, 1.f);
    audioSource->volume = startVolume * (1 - share);
    if (timer < fadeEndTime) return;
    audioSource->Stop();
    audioSource->volume = 0;
    isPlaying = false;
}
