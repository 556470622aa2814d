#include "game/audio_fx/sound/KV_SoundSet.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(KV_SoundSet);

Ref<AudioClip> KV_SoundSet::GetSound() const {
    return soundsElements.empty() ? nullptr : soundsElements[chance() % soundsElements.size()];
}
bool KV_SoundSet::IsTooSoon() const {
    double last = GetCrowd().begun;
    return last >= 0 && Time::Unscaled() - last < secondsBetween;
}

float KV_SoundSet::Begin() const {
    constexpr double soon = 1.2;
    constexpr std::array scale{0, 2, 4, 7, 9, 12, 9, 7, 4, 2};  // semitones
    double now = Time::Unscaled(), last = std::exchange(GetCrowd().begun, now);
    if (!climbs) return 1;
    note = last >= 0 && now - last < soon ? (note + 1) % int(scale.size()) : 0;
    return std::exp2(float(scale[note]) / 12);
}

void KV_SoundSet::PlayThisSound() { KV_AudioHelper::Play(this); }
