// Finds colliders in a place or on a ray's way. Queries see every object as it stands at that moment, also when it moved within the
// same frame and while the game is paused. Results are in the order of creation, and include triggers unless you say otherwise.
#pragma once
#include "engine/physics/Collider.h"
#include <span>

struct RayHit {
    Ref<Collider> collider;
    float distance = 0;
    Vector3 point{0};  // where the ray, or the centre of the ball, was when it hit

    /// The component of the object that was hit, or of one of its parents.
    template <class T> T* Get() const { return collider ? collider->GetInParents<T>() : nullptr; }
};

class Physics {
public:
    static constexpr Vector3 gravity{0, -9.81f, 0};
    using Found = std::vector<Ref<Collider>>;

    static Found OverlapSphere(Vector3 centre, float radius, LayerMask = {}, bool withTriggers = true);
    static Found OverlapBox(Vector3 centre, Vector3 half, LayerMask = {}, bool withTriggers = true);
    /// The same into the caller's buffer; returns how many it holds. If it is full, there may be more.
    static int OverlapSphere(Vector3 centre, float radius, std::span<Ref<Collider>> into, LayerMask = {}, bool withTriggers = true);
    static int OverlapBox(Vector3 centre, Vector3 half, std::span<Ref<Collider>> into, LayerMask = {}, bool withTriggers = true);
    /// All colliders within this circle on the ground, at any height.
    static int OverlapCircle(Vector3 centre, float radius, std::span<Ref<Collider>> into, LayerMask = {}, bool withTriggers = true);
    static bool CheckSphere(Vector3 centre, float radius, LayerMask = {}, bool withTriggers = true);

    /// The nearest hit. The direction may have any length; the distance counts in the world.
    /// A ray does not see what it starts in; a ball hits it at once.
    static std::optional<RayHit> Ray(Vector3 origin, Vector3 direction, float distance, LayerMask = {}, bool withTriggers = true);
    static std::optional<RayHit> SphereCast(Vector3 origin, float radius, Vector3 direction, float distance, LayerMask = {},
                                            bool withTriggers = true);

    /// The shortest way to free a from b, where they stand or at the given places; nothing if they are apart.
    static std::optional<Push> Penetration(const Collider& a, const Collider& b);
    static std::optional<Push> Penetration(const Collider& a, Vector3 positionA, const Quaternion& turnA, const Collider& b,
                                           Vector3 positionB, const Quaternion& turnB);

    // The application calls these before and after the physics steps of a frame.
    static void BeginSteps();
    static void TellContacts();
};
