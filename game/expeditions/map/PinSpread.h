// Arranges the pins on the expeditions' map so that those of neighbouring cities don't cover each other: they lean apart, and
// each name goes to a free place on the paper. Lengths are units of a pin, y up.
#pragma once
#include "engine/object/Math.h"
#include <span>

struct StuckPin {
    static constexpr float length = 150, radius = 78;  // from the pin's point to the middle of its head; the head's radius
    static constexpr float nameHeight = 60;

    Vector2 point{0};
    float nameWidth = 0;
    bool isSign = false;    // lies flat on the map, as large as a pin's head; doesn't move, pins avoid it
    float paper = 1e9f;     // how far names may reach to the left and right of the map's middle
    float lean = 0;         // result: degrees clockwise
    Vector2 name{0};        // result: the middle of the name, from the pin's point

    Vector2 GetHead() const;
    Rect GetNameRect(Vector2 where) const;
};

namespace PinSpread {
void Arrange(std::span<StuckPin>);
}
