// Draws soft spots, streaks and arcs, and the sky, which is made of the same.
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
    /// Four corners in turn; spots count from the middle, 1 at the rim: where they are 0 the color is even.
    void AddQuad(const Vector3 (&corners)[4], const Vector2 (&spots)[4], const Vector4 (&colors)[4]);
    void Draw(const Matrix& view);  // what was added since it last drew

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
