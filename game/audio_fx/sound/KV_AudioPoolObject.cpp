#include "game/audio_fx/sound/KV_AudioPoolObject.h"
#include "engine/data/Registry.h"

REGISTER(KV_AudioPoolObject);

void KV_AudioPoolObject::OnCreate() {
    Source = &GetObject().GetOrAdd<AudioSource>();
    Source->playsAtOnce = false;
}

void KV_AudioPoolObject::Clear() {
    Source->Stop();
    Source->clip = nullptr;
    Source->group = nullptr;
    Loop = FollowsGameSpeed = false;
}
