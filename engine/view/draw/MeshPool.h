// All triangles that have been needed so far, on the graphics card.
#pragma once
#include "engine/figure/FigureMesh.h"
#include <array>

class MeshPool {
public:
    MeshPool();
    ~MeshPool();
    MeshPool(const MeshPool&) = delete;

    MeshRange Get(const Figure&, int look, Detail);  // made when it is first needed
    MeshStore& GetStore() { return store; }  // whoever adds to it need not tell
    void Upload();                           // sends what is new
    unsigned GetVertexBuffer() const { return buffers[0]; }
    unsigned GetIndexBuffer() const { return buffers[1]; }

private:
    struct Known {
        MeshRange mesh;
        bool isMade = false;
    };
    MeshStore store;
    std::vector<std::vector<std::array<Known, Detail::levels * 2>>> byFigure;  // by the figure's number, then by look
    std::size_t sentVertices = 0;
    unsigned buffers[2]{};
};
