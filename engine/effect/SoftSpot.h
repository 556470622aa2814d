// What effects come down to: soft spots, streaks, pieces of arcs and lamps. The renderer collects them once a frame.
#pragma once
#include "engine/object/Math.h"
#include <vector>

struct SoftSpot {
    Vector3 at{0}, along{0};  // along: half the streak; zero for a round spot
    float radius = 0.1f;
    Vector4 color{1};         // premultiplied: a fourth part of 0 only adds light
    bool isEven = false;      // a streak that is as bright at its ends: a piece of a line
};

/// A piece of an arc: from one place to the next, soft on its inner side and sharp on its outer one.
struct ArcPiece {
    Vector3 inner[2], outer[2];
    Vector4 color[2];  // premultiplied
};

struct Lamp {
    Vector3 at{0}, light{0};
};

/// Who looks, and what is shown.
struct SpriteView {
    Vector3 eye{0}, right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};
    std::vector<SoftSpot> sprites;
    std::vector<ArcPiece> arcs;
    std::vector<Lamp> lamps;

    void AddGlow(Vector3 at, float radius, Vector3 light) { sprites.push_back({at, Vector3(0), radius, Vector4(light, 0)}); }
    /// A line of such widths and colours at its ends; glow says how much it only adds light.
    void AddLine(Vector3 from, Vector3 to, float width, const Color&, float glow);
};

/// Colours are written as people see them; light is summed in linear space, where a square is near enough.
inline Vector3 ToLight(const Color& color) { return Vector3(color.r, color.g, color.b) * Vector3(color.r, color.g, color.b); }
