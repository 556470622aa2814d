// Pins of neighbouring cities would cover each other: they lean apart, and each name goes where nothing else is, on the
// paper. Lengths are units of a pin, y up.
#pragma once
#include "engine/object/Math.h"
#include <span>

struct StuckPin {
    static constexpr float length = 150, radius = 78;  // from the point to the middle of its head, and that head's
    static constexpr float nameHeight = 60;

    Vector2 point{0};
    float nameWidth = 0;
    bool isSign = false;    // flat on the map, as large as a head: it stays, and others give way
    float paper = 1e9f;     // how far names may reach to the left and right of the map's middle
    float lean = 0;         // found: degrees clockwise
    Vector2 name{0};        // found: the middle of its name, from the point

    Vector2 GetHead() const;
    Rect GetNameRect(Vector2 where) const;
};

namespace PinSpread {
void Arrange(std::span<StuckPin>);
}
