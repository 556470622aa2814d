/*
 * Links the battle's speed to a ParticleSpeeds, which does the work.
 */
#include "game/audio_fx/effects/ParticleSpeedSync.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(ParticleSpeedSync);

void ParticleSpeedSync::OnCreate() {
    // Collects before registering, so that a change of speed finds the effects already known.
    if (autoCollectOnAwake) CollectParticles();
    TheBattle().battleSpeed->Register(this, &ParticleSpeedSync::Apply);
}

float ParticleSpeedSync::GetGS() const { return TheBattle().battleSpeed->GetValue(); }

void ParticleSpeedSync::Apply(float speed) { particles.Apply(speed); }
