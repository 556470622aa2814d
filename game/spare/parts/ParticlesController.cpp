/*
 * Forwards calls to a particle effect. The default is looked up on the first frame, so earlier
 * calls do nothing unless particle was assigned.
 */
#include "game/spare/parts/ParticlesController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"

REGISTER(ParticlesController);

void ParticlesController::OnFirstFrame() { if (!particle) particle = Get<ParticleEffect>(); }
void ParticlesController::Play() { if (particle) particle->Play(); }
void ParticlesController::Stop() { if (particle) particle->Stop(); }
void ParticlesController::Clear() { if (particle) particle->Clear(); }
