// Keeps the particle effects of its object, and of all below it, as fast as the battle.
#pragma once
#include "game/audio_fx/effects/ParticleSpeeds.h"

class GameSpeed;

class ParticleSpeedSync : public Component {
public:
    Ref<GameSpeed> gameSpeed;
    bool autoCollectOnAwake = false;      // else somebody calls CollectParticles
    bool fallbackPollIfNoEvent = false;   // without a GameSpeed: looks every frame whether anybody reset the speeds

    void CollectParticles() { particles.Collect(GetObject()); }
    void ApplySpeedNow();
    void RecollectAndApply() { CollectParticles(), ApplySpeedNow(); }
    void ResetToBaseSpeeds();
    float GetGS() const;

    FIELDS(ParticleSpeedSync, Component, gameSpeed, autoCollectOnAwake, fallbackPollIfNoEvent)
    OPERATIONS(ParticleSpeedSync, CollectParticles, ApplySpeedNow, RecollectAndApply, ResetToBaseSpeeds)

protected:
    void OnCreate() override;
    void OnFirstFrame() override { ApplySpeedNow(); }
    void OnFrame() override;

private:
    ParticleSpeeds particles;
    bool isApplied = false;
};
