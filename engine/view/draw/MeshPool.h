// All triangles that have been needed so far, on the graphics card.
#pragma once
#include "engine/figure/FigureMesh.h"
#include <array>

using FigureMeshes = std::array<MeshRange, detailCount>;

class MeshPool {
public:
    MeshPool();
    ~MeshPool();
    MeshPool(const MeshPool&) = delete;

    const FigureMeshes& Get(const Figure&, int look);
    MeshStore& GetStore() { return store; }  // whoever adds to it need not tell
    void Upload();                           // sends what is new
    unsigned GetVertexBuffer() const { return buffers[0]; }
    unsigned GetIndexBuffer() const { return buffers[1]; }

private:
    struct Known {
        FigureMeshes meshes;
        bool isMade = false;
    };
    MeshStore store;
    std::vector<std::vector<Known>> byFigure;  // by the figure's number, then by look
    std::size_t sentVertices = 0;
    unsigned buffers[2]{};
};
