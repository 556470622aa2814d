#include "game/audio_fx/sound/KV_AudioManager.h"
#include "engine/audio/AudioMixer.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

REGISTER(KV_AudioManager);

void KV_PlayingAudio::Play() const {}
void KV_PlayingAudio::Pause() const {}
void KV_PlayingAudio::Stop() const {}

KV_AudioManager* KV_AudioManager::I() { return nullptr; }
KV_PlayingAudio KV_AudioManager::Play(const Ref<KV_SoundSet>&, bool, bool) { return {}; }
void KV_AudioManager::PlayDefaultBackground() {}
void KV_AudioManager::ChangeBackground(const Ref<KV_SoundSet>&) {}
void KV_AudioManager::StopAllByType(KV_SoundType) {}
void KV_AudioManager::StopAll() {}
void KV_AudioManager::StopAllFX() {}
void KV_AudioManager::StopAllBackground() {}
void KV_AudioManager::SetFxEnabled(bool) {}
void KV_AudioManager::SetBackgroundEnabled(bool) {}
