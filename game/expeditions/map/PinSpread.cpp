/*
 * Works in two steps: pins first lean away from each other, then each name takes the place around
 * its pin that covers the least. The names have to come second, because they avoid the heads,
 * whose positions depend on the lean. Results are written into the given pins.
 */
#include "game/expeditions/map/PinSpread.h"
#include <algorithm>
#include <array>
#include <cmath>

Vector2 StuckPin::GetHead() const {
    if (isSign) return point;
    float turn = glm::radians(lean);
    // A lean of 30 degrees puts the head 75 to the right and about 130 up.
    return point + Vector2(std::sin(turn), std::cos(turn)) * length;
}
Rect StuckPin::GetNameRect(Vector2 where) const {
    return {point.x + where.x - nameWidth / 2, point.y + where.y - nameHeight / 2, nameWidth, nameHeight};
}

static float GetOverlap(const Rect& a, const Rect& b) {
    float across = std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x), up = std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y);
    // Each side is limited to zero by itself, as two negative ones would multiply to a positive
    // area.
    return std::max(0.f, across) * std::max(0.f, up);
}

static bool Covers(const StuckPin& a, const StuckPin& b) {
    constexpr float r = StuckPin::radius;
    return glm::distance(a.GetHead(), b.GetHead()) < 2 * r || glm::distance(a.GetHead(), b.point) < r + 12 || glm::distance(b.GetHead(), a.point) < r + 12;
}

static void LeanApart(std::span<StuckPin> pins) {
    constexpr float step = 3, most = 48;
    // The fixed number of rounds ends the search even if the pins are too crowded to come apart.
    for (int round = 0; round < 24; ++round)
        for (std::size_t i = 0; i < pins.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) {
                StuckPin &a = pins[i], &b = pins[j];
                if (!Covers(a, b)) continue;
                // The left pin leans left and the right one right. With equal x, a goes right and
                // b left, so pins on one spot part too. A sign's head ignores its lean, so only
                // the pin beside it gives way.
                float way = a.point.x < b.point.x ? -step : step;
                a.lean = std::clamp(a.lean + way, -most, most);
                b.lean = std::clamp(b.lean - way, -most, most);
            }
}

static float CountCovered(std::span<const StuckPin> pins, std::size_t which, Vector2 where) {
    constexpr float r = StuckPin::radius;
    Rect name = pins[which].GetNameRect(where);
    float beyond = std::max({0.f, name.x + name.width - pins[which].paper, -pins[which].paper - name.x});
    float covered = beyond * name.height * 4;  // worse than covering a neighbour: the name would be cut off
    for (std::size_t i = 0; i < pins.size(); ++i) {
        Vector2 head = pins[i].GetHead();
        covered += GetOverlap(name, {head.x - r, head.y - r, 2 * r, 2 * r});
        // Only the names of earlier pins count, as later ones aren't placed yet.
        if (i < which) covered += GetOverlap(name, pins[i].GetNameRect(pins[i].name));
        if (i != which) covered += GetOverlap(name, {pins[i].point.x - 12, pins[i].point.y - 12, 24, 24});
    }
    return covered;
}

/// Puts a pin's name where it covers the least, and below the pin's point if several places are equally good.
static void PlaceName(std::span<StuckPin> pins, std::size_t which) {
    float beside = pins[which].nameWidth / 2 + 30, least = 1e9f;
    const Vector2 places[] = {{0, -50}, {beside, 0}, {-beside, 0}, {beside * 0.6f, -50}, {-beside * 0.6f, -50},
                              {beside, -34}, {-beside, -34}, {0, -112}, {0, 270}};
    for (Vector2 where : places) {
        float covered = CountCovered(pins, which, where);
        // An equal result doesn't replace an earlier one, so the order of the places is their
        // order of preference.
        if (covered >= least) continue;
        least = covered;
        pins[which].name = where;
    }
}

void PinSpread::Arrange(std::span<StuckPin> pins) {
    // Starts from upright pins, so the result doesn't depend on the arrangement before.
    for (auto& pin : pins) pin.lean = 0;
    LeanApart(pins);
    for (std::size_t i = 0; i < pins.size(); ++i) PlaceName(pins, i);
}
