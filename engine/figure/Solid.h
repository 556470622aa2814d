// The triangles of one convex solid, for FigureMesh. The triangles of a bevel use the vertices of the faces that they join: so
// the light changes smoothly round an edge without further vertices.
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
    /// A solid of revolution. The profile runs from bottom to top, as (radius, height) of a solid one metre wide and high.
    static Solid Turned(const std::vector<Vector2>& profile, int sides, Vector3 size, bool hasFlatEnds);

    static Solid Sliver(Vector3 size, bool hasEnds);  // with three sides, a flat one ahead: enough for a few pixels

    /// Turns every triangle outwards and gives the vertices the normals of their faces.
    void Finish();

private:
    void Add(int a, int b, int c, int d, bool isBevel);
};
