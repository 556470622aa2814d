#include "engine/object/Math.h"
#include <cmath>
#include <cstdlib>
#include <string>

Color Color::FromHex(std::string_view text) {
    bool isHex = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                 text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
    if (!isHex) return {};
    auto part = [&](std::size_t at) { return float(std::stoi(std::string(text.substr(at, 2)), nullptr, 16)) / 255; };
    return {part(1), part(3), part(5), text.size() == 9 ? part(7) : 1};
}

Color Mix(const Color& from, const Color& to, float share) {
    auto mix = [share](float a, float b) { return a + (b - a) * share; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

Quaternion TurnFromDegrees(Vector3 degrees) {
    Vector3 half = glm::radians(degrees) * 0.5f, s = glm::sin(half), c = glm::cos(half);
    Quaternion aboutX(c.x, s.x, 0, 0), aboutY(c.y, 0, s.y, 0), aboutZ(c.z, 0, 0, s.z);
    return aboutY * aboutX * aboutZ;
}

Vector3 DegreesOf(const Quaternion& turn) {
    glm::mat3 m = glm::mat3_cast(turn);  // column by column
    float sine = -m[2][1];
    Vector3 angles;
    if (std::abs(sine) < 0.99999f) {
        angles = {std::asin(sine), std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])};
    } else {  // looking straight up or down, a turn about y and one about z are the same
        angles = {std::copysign(1.57079633f, sine), std::atan2(-m[0][2], m[0][0]), 0};
    }
    return glm::degrees(angles);
}

Quaternion TurnTowards(Vector3 direction, Vector3 up) {
    float length = glm::length(direction);
    if (length < 1e-6f) return Quaternion(1, 0, 0, 0);
    Vector3 ahead = direction / length, right = glm::cross(up, ahead);
    if (glm::length(right) < 1e-5f) right = {1, 0, 0};
    right = glm::normalize(right);
    return glm::quat_cast(glm::mat3(right, glm::cross(ahead, right), ahead));
}
