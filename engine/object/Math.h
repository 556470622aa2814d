// Vectors, turns and colours. x is right, y up, z ahead: left-handed. Angles are degrees.
#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <cstdint>
#include <limits>
#include <string_view>

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Vector2Int = glm::ivec2;
using Vector3Int = glm::ivec3;
using Quaternion = glm::quat;
using Matrix = glm::mat4;

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    static Color FromHex(std::string_view);  // "#rrggbb" or "#rrggbbaa"; white for anything else
};
Color Mix(const Color& from, const Color& to, float share);

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    bool Contains(Vector2 point) const {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    bool Overlaps(const Rect& other) const {
        return other.x < x + width && x < other.x + other.width && other.y < y + height && y < other.y + other.height;
    }
};

/// Turns about z first, then x, then y.
Quaternion TurnFromDegrees(Vector3 degrees);
Vector3 DegreesOf(const Quaternion& turn);
Quaternion TurnTowards(Vector3 direction, Vector3 up = {0, 1, 0});

/// Converts to a whole number. Values beyond its limits become the limit, not-a-number becomes 0, and fractions are cut off.
template <class Whole>
Whole Saturate(double value) {
    if (!(value == value)) return 0;
    if (value <= double(std::numeric_limits<Whole>::min())) return std::numeric_limits<Whole>::min();
    if (value >= double(std::numeric_limits<Whole>::max())) return std::numeric_limits<Whole>::max();
    return Whole(value);
}
