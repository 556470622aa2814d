// Draws glowing sprites: the soft spots, streaks and arcs of effects, and the sky, which is made of the same quads.
#pragma once
#include "engine/effect/SoftSpot.h"
#include "engine/view/draw/Shader.h"

class SpritePass {
public:
    SpritePass();
    ~SpritePass();
    SpritePass(const SpritePass&) = delete;

    void Add(const SoftSpot&, Vector3 eye, Vector3 right, Vector3 up);
    void Add(const ArcPiece&);
    /// Adds a quad, its corners in order round the rim. The colour fades with the distance of `spots` from 0; at 1 it is gone.
    void AddQuad(const Vector3 (&corners)[4], const Vector2 (&spots)[4], const Vector4 (&colors)[4]);
    void Draw(const Matrix& view);  // draws what was added since the last call

private:
    struct Corner {
        Vector3 position;
        Vector2 spot;
        Vector4 color;
    };
    Shader shader;
    std::vector<Corner> corners;
    unsigned array = 0, buffer = 0;
};
