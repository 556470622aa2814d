// Lets designers wire events to a particle effect, by default the one on its own object.
#pragma once
#include "engine/object/Component.h"

class ParticleEffect;

class ParticlesController : public Component {
public:
    Ref<ParticleEffect> particle;

    void Play();
    void Stop();
    void Clear();

    FIELDS(ParticlesController, Component, particle)
    OPERATIONS(ParticlesController, Play, Stop, Clear)

protected:
    void OnFirstFrame() override;
};
