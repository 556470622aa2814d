/*
 * Multiplies the speed of particle effects by a factor, starting from the speed each had when
 * first collected, so repeated changes don't pile up.
 */
#include "game/audio_fx/effects/ParticleSpeeds.h"

void ParticleSpeeds::Collect(SceneObject& object) {
    // Makes the next Apply work even with an unchanged factor, since effects may be new.
    applied.reset();
    for (auto* effect : object.GetAllInChildren<ParticleEffect>(true))
        if (std::ranges::none_of(all, [&](One& one) { return one.effect == effect; })) all.push_back({effect, effect->simulationSpeed});
}

void ParticleSpeeds::Apply(float factor) {
    if (std::exchange(applied, factor) == factor) return;  // the event of the battle's speed may repeat the same one
    std::erase_if(all, [](One& one) { return !one.effect; });
    // An own speed of 1.5 runs at 3 with factor 2; a negative factor counts as 0.
    for (One& one : all) one.effect->simulationSpeed = one.ownSpeed * std::max(factor, 0.f);
}
