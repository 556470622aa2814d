// One convex body in the making. Bevel triangles borrow the vertices of the faces they join: light rolls round the edge at
// no further vertex.
#pragma once
#include "engine/object/Math.h"
#include <array>
#include <vector>

struct Solid {
    using Triangle = std::array<int, 3>;
    std::vector<Vector3> points, normals;
    std::vector<Triangle> triangles;
    std::vector<bool> bevels;

    static Solid Box(Vector3 size, float bevel);
    /// The profile runs from bottom to top as (radius, height) of a body one metre wide and high.
    static Solid Turned(const std::vector<Vector2>& profile, int sides, Vector3 size, bool hasFlatEnds);

    static Solid Sliver(Vector3 size, bool hasEnds);  // three sides, a flat one ahead: all that one sees of a few pixels

    /// Turns every triangle outwards and gives the vertices the normals of their faces.
    void Finish();

private:
    void Add(int a, int b, int c, int d, bool isBevel);
};
