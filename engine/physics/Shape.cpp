#include "engine/physics/Shape.h"
#include <algorithm>

Shape Shape::Way(Vector3 from, Vector3 to, float radius) {
    Vector3 way = to - from;
    float length = glm::length(way);
    if (length < 1e-5f) return Sphere(to, radius);
    Vector3 up = way / length, side = glm::normalize(glm::cross(up, std::abs(up.x) < 0.9f ? Vector3(1, 0, 0) : Vector3(0, 0, 1)));
    return Capsule((from + to) * 0.5f, length * 0.5f, radius, {side, up, glm::cross(side, up)});
}

/// The way from the box to the line, in the world, where they are closest.
static Vector3 GapFromBoxToLine(const Shape& box, const Shape& line) {
    Vector3 along = line.axes[1] * line.half.y;
    Vector3 begin = (line.centre - along - box.centre) * box.axes;
    Vector3 way = 2.f * along * box.axes;
    auto gapAt = [&](float t) {
        Vector3 point = begin + way * t;
        return point - glm::clamp(point, -box.half, box.half);
    };
    // The slope of the squared distance only rises, and is straight between the planes of the box's faces.
    auto slopeAt = [&](float t) { return glm::dot(gapAt(t), way); };
    float low = 0, high = 1;
    if (slopeAt(low) >= 0) return box.axes * gapAt(low);
    if (slopeAt(high) <= 0) return box.axes * gapAt(high);
    for (int i = 0; i < 3; ++i)
        for (float face : {-box.half[i], box.half[i]})
            if (float t = (face - begin[i]) / way[i]; t > low && t < high) (slopeAt(t) < 0 ? low : high) = t;
    float below = slopeAt(low), above = slopeAt(high);
    return box.axes * gapAt(low + (high - low) * below / (below - above));
}

/// The shortest way to free a box or a capsule's line from another, among the directions of their faces and edges.
static std::optional<Push> PenetrationOfCores(const Shape& a, const Shape& b) {
    Push least;
    auto isApartAlong = [&](Vector3 axis) {
        float length = glm::length(axis);
        if (length < 1e-3f) return false;  // parallel edges
        axis /= length;
        float offset = glm::dot(a.centre - b.centre, axis);
        float depth = a.ExtentAlong(axis) + b.ExtentAlong(axis) - std::abs(offset);
        if (depth < least.depth) least = {offset < 0 ? -axis : axis, depth};
        return depth < 0;
    };
    for (int i = 0; i < 3; ++i)
        if (isApartAlong(a.axes[i]) || isApartAlong(b.axes[i])) return {};
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j)
            if (isApartAlong(glm::cross(a.axes[i], b.axes[j]))) return {};
    return least;
}

static Vector3 GapFromCoreToPoint(const Shape& core, Vector3 at) {
    Vector3 point = (at - core.centre) * core.axes;
    return core.axes * (point - glm::clamp(point, -core.half, core.half));
}

/// The way from b's core to a's, where they are closest. One of them is no box.
static Vector3 GapBetween(const Shape& a, const Shape& b) {
    if (a.half == Vector3(0)) return GapFromCoreToPoint(b, a.centre);
    if (b.half == Vector3(0)) return -GapFromCoreToPoint(a, b.centre);
    return a.radius > 0 ? GapFromBoxToLine(b, a) : -GapFromBoxToLine(a, b);
}

bool IsTouching(const Shape& a, const Shape& b) {
    if (a.radius == 0 && b.radius == 0) return PenetrationOfCores(a, b).has_value();
    Vector3 gap = GapBetween(a, b);
    float reach = a.radius + b.radius;
    return glm::dot(gap, gap) <= reach * reach;
}

std::optional<Push> Penetration(const Shape& a, const Shape& b) {
    if (a.radius == 0 && b.radius == 0) return PenetrationOfCores(a, b);
    Vector3 gap = GapBetween(a, b);
    float distance = glm::length(gap);
    if (distance < 1e-5f) return PenetrationOfCores(a, b);
    float depth = a.radius + b.radius - distance;
    if (depth < 0) return {};
    return Push{gap / distance, depth};
}

std::optional<float> Flight(const Shape& shape, Vector3 origin, Vector3 direction, float distance, float radius) {
    Vector3 begin = (origin - shape.centre) * shape.axes;
    Vector3 way = direction * shape.axes;
    float flown = 0;
    // The distance to a convex core bends only upwards along a line: a step along its slope never passes the surface.
    for (int step = 0; step < 32 && flown <= distance; ++step) {
        Vector3 point = begin + way * flown;
        Vector3 gap = point - glm::clamp(point, -shape.half, shape.half);
        float far = glm::length(gap), left = far - shape.radius - radius;
        if (left < 1e-4f) return flown;
        float approach = -glm::dot(gap, way) / far;
        if (approach <= 0) return {};
        flown += left / approach;
    }
    return {};
}
