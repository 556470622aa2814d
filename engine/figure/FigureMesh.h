// Turns the solids of a figure into triangles. Light rolls round their bevelled edges, and each vertex knows how open the
// place is where it lies: folds are darker.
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

enum Detail { Near, Far, Shadow, detailCount };  // far away and in shadows fewer triangles do

MeshRange BuildMesh(const Figure&, int look, Detail, MeshStore&);
