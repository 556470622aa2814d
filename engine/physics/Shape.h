// Spheres, capsules and boxes in the world, and how two of them touch.
#pragma once
#include "engine/object/Math.h"
#include <optional>

/// Every shape is a core with a radius around it: a sphere's core is a point, a capsule's a line, a box has no radius.
struct Shape {
    Vector3 centre{0};
    Vector3 half{0};  // of the core
    float radius = 0;
    glm::mat3 axes{1};  // turned, never scaled

    static Shape Sphere(Vector3 centre, float radius) { return {centre, {}, radius}; }
    static Shape Capsule(Vector3 centre, float halfLine, float radius, const glm::mat3& axes = glm::mat3(1)) {
        return {centre, {0, halfLine, 0}, radius, axes};
    }
    static Shape Box(Vector3 centre, Vector3 half, const glm::mat3& axes = glm::mat3(1)) { return {centre, half, 0, axes}; }
    /// The space that a ball passes through on a straight way.
    static Shape Way(Vector3 from, Vector3 to, float radius);

    /// The radius of the shape as seen from above, and a hair more: rounding must not separate shapes that touch.
    float Reach() const {
        if (half == Vector3(0)) return radius + 1e-3f;
        Vector3 far = glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
        return std::hypot(far.x, far.z) + radius + 1e-3f;
    }
    float ExtentAlong(Vector3 axis) const { return glm::dot(glm::abs(axis * axes), half) + radius; }
};

/// The shortest way to free one shape from another.
struct Push {
    Vector3 direction{0};
    float depth = std::numeric_limits<float>::max();
};

/// How deep a is in b, and where a has to go; none if they are apart. Touching counts.
std::optional<Push> Penetration(const Shape& a, const Shape& b);

/// True if Penetration() would find something, but with less work.
bool IsTouching(const Shape& a, const Shape& b);

/// How far a ball flies before it touches the shape; a ray is a ball without radius. The direction has length 1.
std::optional<float> Flight(const Shape&, Vector3 origin, Vector3 direction, float distance, float radius = 0);
