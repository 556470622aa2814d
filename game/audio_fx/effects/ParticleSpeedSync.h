// Keeps the particle effects of its object, and of all below it, as fast as the battle.
#pragma once
#include "game/audio_fx/effects/ParticleSpeeds.h"

class ParticleSpeedSync : public Component {
public:
    bool autoCollectOnAwake = false;      // else CollectParticles has to be called

    void CollectParticles() { particles.Collect(GetObject()); }
    void ApplySpeedNow() { Apply(GetGS()); }
    void RecollectAndApply() { CollectParticles(); ApplySpeedNow(); }
    void ResetToBaseSpeeds() { particles.Apply(1); }
    float GetGS() const;

    FIELDS(ParticleSpeedSync, Component, autoCollectOnAwake)
    OPERATIONS(ParticleSpeedSync, CollectParticles, ApplySpeedNow, RecollectAndApply, ResetToBaseSpeeds)

protected:
    void OnCreate() override;
    void OnFirstFrame() override { ApplySpeedNow(); }

private:
    void Apply(float speed);

    ParticleSpeeds particles;
};
