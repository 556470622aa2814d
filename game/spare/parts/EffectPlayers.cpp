/*
 * Passes calls on to particle effects and sounds. One particle component looks for its effect on
 * the first frame, the other when it is called and still has none.
 */
#include "game/spare/parts/EffectPlayers.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

REGISTER(ParticlesController);
REGISTER(PlaySFX);
REGISTER(ParticleSystemHelper);

void ParticlesController::OnFirstFrame() { if (!particle) particle = Get<ParticleEffect>(); }
void ParticlesController::Play() { if (particle) particle->Play(); }
void ParticlesController::Stop() { if (particle) particle->Stop(); }
void ParticlesController::Clear() { if (particle) particle->Clear(); }

void PlaySFX::Play() {
    const double now = Time::SinceStart();
    // With a rate of 0.3, a call at 10.0 s plays, one at 10.2 s is dropped and one at 10.4 s
    // plays: dropped calls don't prolong the wait.
    if (now - lastPlay <= rate) return;
    lastPlay = now;
    KV_AudioHelper::Play(soundSet);
}

void ParticleSystemHelper::PlayIfNotPlaying() {
    if (!particleSystemTarget) particleSystemTarget = Get<ParticleEffect>();
    if (particleSystemTarget) particleSystemTarget->PlayIfNotPlaying();
}
