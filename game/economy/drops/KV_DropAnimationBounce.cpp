/*
 * Moves and scales a new drop frame by frame, as routines that end once their time share t reaches
 * 1. The bounce picks a random direction, length and pace once at the start, then computes each
 * position from the starting point, so frame rate doesn't change the path.
 */
#include "game/economy/drops/KV_DropAnimationBounce.h"
#include "engine/data/Registry.h"
#include "engine/physics/Physics.h"
#include "engine/system/Random.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"

REGISTER(KV_DropAnimationBounce);
REGISTER(KV_DropAnimationScale);

static float DropDelta(bool unscaledTime) { return unscaledTime ? Time::UnscaledDelta() : Time::Delta(); }

/// How far the drop can hop before it meets an obstacle.
float KV_DropAnimationBounce::FindDistance(Vector3 from, Vector3 direction) const {
    // The ray reaches further than the hop by the radius to be kept. With 0.5 for both, an
    // obstacle 0.8 away leaves a hop of 0.3.
    auto hit = Physics::Ray(from, direction, sideMovement + collisionRadius, collisionMask);
    if (!hit) return sideMovement;
    Vector3 way = hit->point - from;
    return glm::length(Vector2(way.x, way.z)) - collisionRadius;
}

Routine KV_DropAnimationBounce::Routine(Ref<Component>, Ref<KV_Drop> drop, bool unscaledTime) {
    SceneObject& object = drop->GetObject();
    auto* element = object.Get<Element>();
    float unit = element ? element->GetPixelsPerUnit() : 1;
    float angle = Random::Range(0.f, glm::two_pi<float>()), across = std::cos(angle), other = std::sin(angle);
    bool isFlat = movementSpace == SpaceDimensions::_2D;
    Vector3 direction = Vector3(across, isFlat ? other : 0, isFlat ? 0 : other) * (1 - Random::Range(0.f, randomness));
    Vector3 start = object.GetPosition();
    // Drops on the screen skip the search for obstacles, and their distance is converted from
    // interface units to pixels.
    Vector3 way = direction * (avoidCollisions && !element ? FindDistance(start, direction) : sideMovement * unit);
    float pace = 1 - Random::Range(0.f, randomness);

    for (float t = 0; t < 1; co_await NextFrame{}) {
        // A pace of 0.8 stretches a bounce of 0.5 seconds to 0.625.
        t += DropDelta(unscaledTime) * pace / bounceDuration;
        // Eases the sideways way in and out: a quarter of the time covers about 0.16 of it. The
        // clamp makes the last frame end exactly at the goal.
        float share = std::clamp(t, 0.f, 1.f), smooth = share * share * (3 - 2 * share);
        object.SetPosition(start + way * smooth + Vector3(0, bounceHeight * unit * bounceCurve.At(t), 0));
        object.SetLocalScale(Vector3(std::clamp(t * pace / growthDuration, 0.f, 1.f)));
    }
}

Routine KV_DropAnimationScale::Routine(Ref<Component>, Ref<KV_Drop> drop, bool unscaledTime) {
    // The test comes after the wait, so the frame in which t passes 1 is still drawn with the
    // curve's end.
    for (float t = 0; t < 1; co_await NextFrame{}) {
        t += DropDelta(unscaledTime) / duration;
        drop->GetObject().SetLocalScale(Vector3(scaleCurve.At(t)));
    }
}
