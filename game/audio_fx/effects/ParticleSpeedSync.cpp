#include "game/audio_fx/effects/ParticleSpeedSync.h"
#include "engine/data/Registry.h"
#include "game/level/speed/GameSpeed.h"

REGISTER(ParticleSpeedSync);

void ParticleSpeedSync::OnCreate() {
    if (autoCollectOnAwake) CollectParticles();
    if (gameSpeed) gameSpeed->Register(this, &ParticleSpeedSync::ApplySpeedNow);
}

float ParticleSpeedSync::GetGS() const { return gameSpeed ? gameSpeed->GetValue() : 1; }

void ParticleSpeedSync::ApplySpeedNow() {
    particles.Apply(GetGS());
    isApplied = true;
}
void ParticleSpeedSync::ResetToBaseSpeeds() {
    particles.Apply(1);
    isApplied = false;
}
void ParticleSpeedSync::OnFrame() {
    if (fallbackPollIfNoEvent && !gameSpeed && !isApplied) ApplySpeedNow();
}
