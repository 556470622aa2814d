#include "game/audio_fx/sound/KV_SoundSet.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(KV_SoundSet);

Ref<AudioClip> KV_SoundSet::GetSound() const {
    return soundsElements.empty() ? nullptr : soundsElements[chance() % soundsElements.size()];
}
void KV_SoundSet::PlayThisSound() { KV_AudioHelper::Play(this); }
