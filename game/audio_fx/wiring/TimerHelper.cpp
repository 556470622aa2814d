#include "game/audio_fx/wiring/TimerHelper.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

REGISTER(TimerHelper);
REGISTER(PlaySFX);
REGISTER(ParticleSystemHelper);

Routine TimerHelper::Run() {
    if (isRealtime) co_await RealSeconds{duration};
    else co_await Seconds{duration};
    callback.Invoke();
}

void PlaySFX::Play() {
    const double now = Time::SinceStart();
    if (now - lastPlay <= rate) return;
    lastPlay = now;
    KV_AudioHelper::Play(soundSet);
}

void ParticleSystemHelper::PlayIfNotPlaying() {
    if (!particleSystemTarget) particleSystemTarget = Get<ParticleEffect>();
    if (particleSystemTarget) particleSystemTarget->PlayIfNotPlaying();
}
