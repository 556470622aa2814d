// Turns the solids of a figure into triangles. Light rolls round their bevelled edges, and each vertex knows how open the
// place is where it lies: folds are darker.
//
// Levels of detail come by themselves, for whatever is built of solids: the farther away, the larger is what the mesh leaves
// out. Edges lose their bevel, round bodies get fewer sides, and what hides inside another solid is never drawn.
#pragma once
#include "engine/figure/Figure.h"

struct Vertex {
    Vector3 position, normal;
    std::uint8_t color[3], glow;
    std::uint8_t joint, open, unused[2];  // open: 255 in free air, 0 deep in a fold
};

struct MeshRange {
    int firstIndex = 0, indexCount = 0, firstVertex = 0;
};

/// Everything that is drawn with triangles shares one store.
struct MeshStore {
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;  // beside the mesh's first vertex
};

struct Detail {
    static constexpr int levels = 4;
    int level = 0;  // 0 has everything; each further one serves twice the distance
    bool isShadow = false;

    /// The level that does for a thing of that width, so far from an eye of 60 degrees.
    static int LevelAt(float distance, float width);
    float GetPixel(float width) const;  // the smallest length that can be seen there
};

MeshRange BuildMesh(const Figure&, int look, Detail, MeshStore&);
