#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

KV_PlayingAudio KV_AudioHelper::Play(const Ref<KV_SoundSet>& set) {
    KV_AudioManager* manager = KV_AudioManager::I();
    if (!manager || !set) return {};
    return manager->Play(set, set->soundType == KV_SoundType::Background, false);
}

KV_PlayingAudio KV_AudioHelper::PlayBeside(const Ref<KV_SoundSet>& set) {
    KV_AudioManager* manager = KV_AudioManager::I();
    return manager ? manager->PlayBeside(set) : KV_PlayingAudio();
}

KV_PlayingAudio KV_AudioHelper::PlayLooped(const Ref<KV_SoundSet>& set, bool pauseWithGameState) {
    KV_AudioManager* manager = KV_AudioManager::I();
    return manager ? manager->Play(set, true, pauseWithGameState) : KV_PlayingAudio();
}
