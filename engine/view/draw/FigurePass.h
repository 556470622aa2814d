// Draws many figures with few draw calls: those that share a mesh are instances of one call.
#pragma once
#include "engine/view/draw/MeshPool.h"
#include "engine/view/draw/Shader.h"

/// What differs between two figures of the same mesh.
struct Instance {
    std::uint32_t firstRow = 0;  // where the places of its joints begin in FigurePass::rows
    Vector4 cover{0}, tint{0};
    Vector4 state{0, 0, 1, 0};   // dust, greyness, visible share (it dissolves below 1), extra rim light
};

class DrawList {
public:
    void Clear() { items.clear(); }
    void Add(const MeshRange& mesh, const Instance& instance, bool isMirrored = false) {
        if (mesh.indexCount) items.push_back({mesh, instance, isMirrored});
    }
    bool IsEmpty() const { return items.empty(); }

    struct Item {
        MeshRange mesh;
        Instance instance;
        bool isMirrored;
    };
    const std::vector<Item>& GetItems() const { return items; }

private:
    friend class FigurePass;
    std::vector<Item> items;
};

class FigurePass {
public:
    explicit FigurePass(MeshPool&);
    ~FigurePass();
    FigurePass(const FigurePass&) = delete;

    // Collect the places of all joints, before anything is drawn.
    void BeginPlaces();
    std::uint32_t AddPlace(const Matrix&);  // returns its row, for Instance::firstRow
    void SendPlaces();
    std::size_t HashPlaces() const;

    void Draw(const Shader&, DrawList&, bool inOrder = false);

private:
    void CountTriangles(int);

    MeshPool& pool;
    int unfilled = 0;
    std::vector<Vector4> rows;
    std::vector<Instance> instances;
    unsigned array = 0, instanceBuffer = 0, rowBuffer = 0, rowTexture = 0;
};
