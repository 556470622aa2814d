// Builds the triangles of a figure out of its solids. Bevelled edges catch the light, and each vertex knows how open the place
// around it is, so that folds are darker (ambient occlusion).
//
// Levels of detail are made automatically: the farther away, the larger are the details that the mesh leaves out. Edges lose
// their bevel, round solids get fewer sides, and triangles inside other solids are left out.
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

/// The vertices and indices of all meshes: figures, props and the ground.
struct MeshStore {
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;  // relative to the mesh's first vertex
};

struct Detail {
    static constexpr int levels = 4;
    int level = 0;  // 0 has all details; each further level is for twice the distance
    bool isShadow = false;

    /// The level for a figure of that width, at that distance from a camera with a field of view of 60 degrees.
    static int LevelAt(float distance, float width);
    float GetPixel(float width) const;  // the smallest length that can be seen at this level
};

MeshRange BuildMesh(const Figure&, int look, Detail, MeshStore&);
