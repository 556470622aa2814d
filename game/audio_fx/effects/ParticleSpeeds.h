// The particle effects of an object and all below it, each with the speed that its designer gave it.
#pragma once
#include "engine/effect/ParticleEffect.h"

class ParticleSpeeds {
public:
    /// Looks for them anew. Whoever is known keeps the speed that it had at first.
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
