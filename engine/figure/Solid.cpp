/*
 * The builders Box, Sliver and Turned lay out points and triangles, and Finish then sets windings
 * and normals. Add appends to triangles and bevels together, so the two lists stay equally long,
 * and Finish relies on that when it looks up both by one index. A builder needn't mind which way
 * round a triangle runs, but normals stays empty until Finish has run.
 */
#include "engine/figure/Solid.h"
#include <cmath>

// Splits the quad along the line from a to c. A caller that wants a single triangle passes its
// third point twice: the second half is then a, c, c and is dropped.
void Solid::Add(int a, int b, int c, int d, bool isBevel) {
    for (const Triangle& triangle : {Triangle{a, b, c}, Triangle{a, c, d}}) {
        if (triangle[1] == triangle[2]) continue;
        triangles.push_back(triangle);
        bevels.push_back(isBevel);
    }
}

Solid Solid::Box(Vector3 size, float bevel) {  // index of a vertex: corner * 3 + axis of its face
    Solid solid;
    for (int corner = 0; corner < 8; ++corner)
        for (int axis = 0; axis < 3; ++axis) {
            // The point moves in along the two axes that are not its face's own. With size 2 and
            // bevel 0.1, corner 7 on the x face becomes point 21 at (1, 0.9, 0.9). The bevel must
            // stay below half the shortest side, or points cross over.
            Vector3 inset(bevel);
            inset[axis] = 0;
            solid.points.push_back(Vector3(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1) * (size * 0.5f - inset));
        }
    for (int axis = 0; axis < 3; ++axis) {
        int next = (axis + 1) % 3, last = (axis + 2) % 3, u = 1 << next, v = 1 << last, w = 1 << axis;
        for (int side : {0, w}) solid.Add(side * 3 + axis, (side | u) * 3 + axis, (side | u | v) * 3 + axis, (side | v) * 3 + axis, false);
        for (int edge : {0, u, v, u | v})
            if (bevel > 0) solid.Add(edge * 3 + next, (edge | w) * 3 + next, (edge | w) * 3 + last, edge * 3 + last, true);
    }
    for (int corner = 0; corner < 8 && bevel > 0; ++corner) solid.Add(corner * 3, corner * 3 + 1, corner * 3 + 2, corner * 3 + 2, true);
    return solid;
}

Solid Solid::Sliver(Vector3 size, bool hasEnds) {
    Solid solid;
    size *= Vector3(1.2f, 1, 1.2f);  // so that it covers as much as its box would, from all sides
    for (float y : {-0.5f, 0.5f})
        for (Vector2 corner : {Vector2(-0.5f, 0.5f), {0.5f, 0.5f}, {0, -0.5f}}) solid.points.push_back(Vector3(corner.x, y, corner.y) * size);
    for (int side = 0; side < 3; ++side) solid.Add(side, (side + 1) % 3, (side + 1) % 3 + 3, side + 3, false);
    for (int end = 0; hasEnds && end < 6; end += 3) solid.Add(end, end + 1, end + 2, end + 2, false);
    return solid;
}

Solid Solid::Turned(const std::vector<Vector2>& profile, int sides, Vector3 size, bool hasFlatEnds) {
    Solid solid;
    int rings = int(profile.size());
    for (Vector2 ring : profile)
        for (int side = 0; side < sides; ++side) {
            // The half step lets a shape with four sides face the axes: its points lie at 45, 135,
            // 225 and 315 degrees.
            float angle = 6.2831853f * (float(side) + 0.5f) / float(sides);
            solid.points.push_back(Vector3(std::cos(angle) * ring.x, ring.y, std::sin(angle) * ring.x) * size);
        }
    for (int ring = 0; ring + 1 < rings; ++ring)
        for (int side = 0; side < sides; ++side) {
            int a = ring * sides + side, b = ring * sides + (side + 1) % sides;
            // With flat ends, strip 1 is the wall and the others are bevels, so the end rings take
            // their normals from the ends alone. The bevels are left out if the first ring is no
            // narrower than the second.
            bool isBevel = hasFlatEnds && ring != 1;
            if (!isBevel || profile[0].x < profile[1].x) solid.Add(a, b, b + sides, a + sides, isBevel);
        }
    for (int end : {0, (rings - 1) * sides})
        for (int side = 1; side + 1 < sides; ++side) solid.Add(end, end + side, end + side + 1, end + side + 1, false);
    return solid;
}

void Solid::Finish() {
    Vector3 centre(0);
    for (Vector3 point : points) centre += point / float(points.size());
    normals.assign(points.size(), Vector3(0));
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        auto& [a, b, c] = triangles[i];
        Vector3 pa = points[a], pb = points[b], pc = points[c];
        Vector3 normal = glm::cross(pb - pa, pc - pa);
        // Compares the normal with the way from the centre to the triangle, three times as long.
        // This tells outside from inside only because the solid is convex.
        float side = glm::dot(normal, pa + pb + pc - centre * 3.f) < 0 ? -1.f : 1.f;
        if (side < 0) std::swap(b, c);
        // The cross product is twice as long as the triangle's area, so large triangles weigh
        // more. The factor side is needed because normal was computed before the swap.
        if (!bevels[i])
            for (int corner : triangles[i]) normals[corner] += normal * side;
    }
    for (Vector3& normal : normals) normal = glm::length(normal) > 1e-9f ? glm::normalize(normal) : Vector3(0, 1, 0);
}
