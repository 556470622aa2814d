// Builds the meshes of figures when they are first needed, and keeps them on the graphics card.
#pragma once
#include "engine/figure/FigureMesh.h"
#include <array>

class MeshPool {
public:
    MeshPool();
    ~MeshPool();
    MeshPool(const MeshPool&) = delete;

    MeshRange Get(const Figure&, int look, Detail);  // builds the mesh at the first call
    MeshStore& GetStore() { return store; }  // what is added here is sent by the next Upload
    void Upload();                           // sends what is new
    /// Starts anew if the meshes take much memory, as most then belong to enemies and places of long ago. Returns whether it did: all ranges
    /// are invalid then. Those in use are built again, which takes a few frames' time: so it waits a little longer while the world is in view.
    bool StartAnew(bool isInView);
    unsigned GetVertexBuffer() const { return buffers[0]; }
    unsigned GetIndexBuffer() const { return buffers[1]; }

    /// How much of the store a buffer on the graphics card holds, and how much it has room for.
    struct Sent {
        std::size_t count = 0, room = 0;
    };

private:
    struct Known {
        MeshRange mesh;
        bool isMade = false;
    };
    MeshStore store;
    std::vector<std::vector<std::array<Known, Detail::levels * 2>>> byFigure;  // indexed by the figure's number, its look, and the detail
    Sent vertices, indices;
    unsigned buffers[2]{};
};
