/*
 * Caps the speed of a body by shrinking its velocity in every step, with a limit that can be
 * replaced for a while.
 */
#include "game/spare/parts/RigidbodyVelocityLimiter.h"
#include "engine/data/Registry.h"
#include "engine/physics/RigidBody.h"

REGISTER(RigidbodyVelocityLimiter);

void RigidbodyVelocityLimiter::OnStep() {
    auto* body = Get<RigidBody>();
    if (!body) return;
    // Scaling the whole vector keeps its direction: at a limit of 100, (120, 0, 160) with speed
    // 200 becomes (60, 0, 80).
    if (const float speed = glm::length(body->velocity); speed > currentLimit) body->velocity *= currentLimit / speed;
}

void RigidbodyVelocityLimiter::TemporarilyOverrideMaxVelocity(float limit, float realSeconds) {
    currentLimit = limit;
    // Without this, the countdown of an earlier override would end the new one too soon.
    StopRoutine(restoring);
    restoring = StartRoutine(RestoreAfter(realSeconds));
}
Routine RigidbodyVelocityLimiter::RestoreAfter(float realSeconds) {
    co_await RealSeconds{realSeconds};
    RestoreInitialLimit();
}
