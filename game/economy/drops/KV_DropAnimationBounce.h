// A drop's first movement: it hops aside while it grows. Distances are metres, or interface units for a drop on the screen.
#pragma once
#include "engine/time/Ease.h"
#include "engine/physics/LayerMask.h"
#include "game/economy/drops/KV_Drop.h"

class KV_DropAnimationBounce : public KV_DropAnimation {
public:
    enum class SpaceDimensions { _2D, _3D };  // across the screen, or over the ground

    SpaceDimensions movementSpace = SpaceDimensions::_3D;
    Curve bounceCurve;  // height along the way, as a share of bounceHeight
    float bounceHeight = 0.2f, bounceDuration = 0.5f;
    float sideMovement = 0.5f;
    float growthDuration = 0.2f;
    float randomness = 0.2f;  // share of distance and speed that may be taken off at random
    bool avoidCollisions = true;
    LayerMask collisionMask;
    float collisionRadius = 0.5f;  // distance kept from an obstacle

    FIELDS(KV_DropAnimationBounce, KV_DropAnimation, movementSpace, bounceCurve, bounceHeight, bounceDuration, sideMovement,
           growthDuration, randomness, avoidCollisions, collisionMask, collisionRadius)

protected:
    ::Routine Routine(Ref<Component> caller, Ref<KV_Drop>, bool unscaledTime) override;

private:
    float FindDistance(Vector3 from, Vector3 direction) const;
};
NAMES(KV_DropAnimationBounce::SpaceDimensions, _2D, _3D)

/// Scales the drop along a curve.
class KV_DropAnimationScale : public KV_DropAnimation {
public:
    float duration = 0.5f;
    Curve scaleCurve;
    FIELDS(KV_DropAnimationScale, KV_DropAnimation, duration, scaleCurve)

protected:
    ::Routine Routine(Ref<Component> caller, Ref<KV_Drop>, bool unscaledTime) override;
};
