#include "game/audio_fx/sound/KV_SoundSet.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(KV_SoundSet);

Ref<AudioClip> KV_SoundSet::GetSound() const {
    const std::size_t count = soundsElements.size();
    if (count < 2) return count ? soundsElements[0] : nullptr;
    latest = (latest + 1 + chance() % (count - 1)) % count;
    return soundsElements[latest];
}
void KV_SoundSet::PlayThisSound() { KV_AudioHelper::Play(this); }
