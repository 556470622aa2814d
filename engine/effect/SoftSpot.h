// What effects hand to the renderer in each frame: soft spots, streaks, pieces of arcs, and lamps.
#pragma once
#include "engine/object/Math.h"
#include <vector>

struct SoftSpot {
    Vector3 at{0}, along{0};  // along: half the length of a streak, with its direction; zero for a round spot
    float radius = 0.1f;
    Vector4 color{1};         // premultiplied: with alpha 0 it only adds light
    bool isEven = false;      // a streak that doesn't fade towards its ends: a piece of a line
};

/// A piece of an arc, soft on its inner side and sharp on its outer one.
struct ArcPiece {
    Vector3 inner[2], outer[2];
    Vector4 color[2];  // premultiplied
};

struct Lamp {
    Vector3 at{0}, light{0};
};

/// Where the camera is, and all sprites, arcs and lamps that it shows in a frame.
struct SpriteView {
    Vector3 eye{0}, right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};
    std::vector<SoftSpot> sprites;
    std::vector<ArcPiece> arcs;
    std::vector<Lamp> lamps;

    void AddGlow(Vector3 at, float radius, Vector3 light) { sprites.push_back({at, Vector3(0), radius, Vector4(light, 0)}); }
    /// Adds a line. With glow 0 it is opaque, with 1 it only adds light.
    void AddLine(Vector3 from, Vector3 to, float width, const Color&, float glow);
};

/// Converts a colour from sRGB to linear space, where light is added up; a square is close enough.
inline Vector3 ToLight(const Color& color) { return Vector3(color.r, color.g, color.b) * Vector3(color.r, color.g, color.b); }
