// All that the interface draws is made of these: a box, a letter or an icon. One instance for the graphics card each.
#pragma once
#include "engine/object/Math.h"
#include <cstdint>

struct ShapeColor {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    ShapeColor() = default;
    ShapeColor(const Color&, float alpha = 1);
};

struct DrawnShape {
    Vector2 across{0}, down{0};  // pixels of one unit
    Vector2 middle{0};           // pixels
    Vector2 half{0};             // units
    Vector4 texels{0};           // of a box: left, top, right and bottom of what is drawn of it, units from the middle
    Vector4 clip{0};             // left, low, right, high, in pixels
    float radius = 0, edgeWidth = 0, grow = 0, texelSize = 0;  // texelSize: units per texel; 0 means a box
    float drop = 0, blur = 0, shine = 0, burn = 0;             // shine: of a live picture, how grey it is
    ShapeColor above, below, edge, shadow;

    /// The edges around all that is seen of it.
    Vector4 GetBounds() const;
};

/// Each has a program of its own: software drawing would run all branches of a common one. From Live on it is a texture.
namespace ShapeKind {
enum : std::uint32_t { Plain, Box, Burnt, Sprite, Letter, Veil, Rays, Live };
}
