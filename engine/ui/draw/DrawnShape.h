// One box, letter or icon of the interface, as it is sent to the graphics card: each is an instance of a draw call.
#pragma once
#include "engine/object/Math.h"
#include <cstdint>

struct ShapeColor {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    ShapeColor() = default;
    ShapeColor(const Color&, float alpha = 1);
    bool operator==(const ShapeColor&) const = default;
};

struct DrawnShape {
    Vector2 across{0}, down{0};  // pixels of one unit
    Vector2 middle{0};           // pixels
    Vector2 half{0};             // units
    Vector4 texels{0};           // its place in the atlas; for a box the part to draw: left, top, right, bottom, units from the middle
    Vector4 clip{0};             // left, low, right, high, in pixels
    float radius = 0, edgeWidth = 0, grow = 0, texelSize = 0;  // texelSize: units per texel; 0 means a box
    float drop = 0, blur = 0, shine = 0, burn = 0;             // for a live picture, shine is how grey it is
    ShapeColor above, below, edge, shadow;

    /// The pixels that it may touch, shadow and outline included: left, low, right, high.
    Vector4 GetBounds() const;
    bool operator==(const DrawnShape&) const = default;
};

/// Each kind has its own shader, because without a graphics card a common one would run all its branches. For a live picture the
/// kind is Live plus the number of its texture.
namespace ShapeKind {
enum : std::uint32_t { Plain, Box, Burnt, Sprite, Letter, Veil, Rays, Live };
}
