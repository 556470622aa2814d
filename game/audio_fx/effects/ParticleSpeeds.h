// Scales the speed of all particle effects of an object and of all below it. Each keeps the proportion to the speed that its designer
// gave it.
#pragma once
#include "engine/effect/ParticleEffect.h"

class ParticleSpeeds {
public:
    /// Searches for the effects again. Known ones keep the speed that they had at first.
    void Collect(SceneObject&);
    void Apply(float factor);

private:
    struct One {
        Ref<ParticleEffect> effect;
        float ownSpeed;
    };
    std::vector<One> all;
    std::optional<float> applied;  // to all of them
};
