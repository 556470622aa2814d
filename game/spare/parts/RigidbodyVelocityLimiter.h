// Limits the speed of the RigidBody on its object.
#pragma once
#include "engine/object/Component.h"

// Keeps two limits apart: maxVelocity is the configured one, currentLimit the one that OnStep
// applies. Overrides write only currentLimit, so restoring is a plain copy.
class RigidbodyVelocityLimiter : public Component {
public:
    float maxVelocity = 100;

    void TemporarilyOverrideMaxVelocity(float limit, float realSeconds);
    // Starts no countdown and stops none: one that is already running still restores maxVelocity
    // at its end.
    void OverrideMaxVelocity(float limit) { currentLimit = limit; }
    void RestoreInitialLimit() { currentLimit = maxVelocity; }

    FIELDS(RigidbodyVelocityLimiter, Component, maxVelocity)
    OPERATIONS(RigidbodyVelocityLimiter, TemporarilyOverrideMaxVelocity, OverrideMaxVelocity, RestoreInitialLimit)

protected:
    // Since maxVelocity is copied, a later change to it counts only from the next restore.
    void OnCreate() override { RestoreInitialLimit(); }
    void OnStep() override;
    int GetOrder() const override { return -1; }  // before the body moves

private:
    Routine RestoreAfter(float realSeconds);
    float currentLimit = 100;
    Routines::Id restoring = 0;
};
