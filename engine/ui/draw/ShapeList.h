// Collects the shapes of a frame in drawing order and joins them into few draw calls ("runs"): each shape joins the last run of
// its kind, unless it touches something that was drawn after that run.
#pragma once
#include "engine/ui/draw/DrawnShape.h"
#include <vector>

class ShapeList {
public:
    struct Run {
        std::uint32_t kind = 0, begin = 0, end = 0;
        bool operator==(const Run&) const = default;
    };

    void Begin(Vector2 screenSize);  // pixels
    /// Adds a shape. An opaque one that covers the whole screen removes all shapes below it. One that `moves` looks different in
    /// each frame, even if its values stay the same.
    void Add(std::uint32_t kind, const DrawnShape&, bool moves = false);
    /// Takes note of the part of the world that an opaque box hides.
    void Hide(const DrawnShape& box);
    void Sort();  // puts the shapes of each run together, for GetShapes and GetRuns
    const std::vector<DrawnShape>& GetShapes() const { return sorted; }
    const std::vector<Run>& GetRuns() const { return runs; }
    float GetHidden() const;  // how many rows of pixels, from the lower edge up, hide the world completely
    /// The pixels that look different than at the last call, be it only because the world behind does: left, low, right, high.
    /// Right is 0 if none do.
    Vector4 FindChange(bool isWorldNew);

private:
    static constexpr std::uint32_t none = ~0u;
    struct Item {
        Vector4 bounds{0};
        std::uint32_t run = 0, next = none;  // links the items of a run, the latest first
    };
    struct OpenRun {
        Vector4 bounds{0};
        std::uint32_t kind = 0, latest = none, count = 0;
    };
    bool Touches(const OpenRun&, const Vector4& bounds) const;

    Vector2 screen{0};
    std::vector<Vector2> bars;  // opaque boxes across the whole screen, the lowest first: the lower and the upper edge of each, in pixels
    Vector4 change{0};  // what moves, then all that FindChange finds
    std::vector<DrawnShape> shapes, sorted;
    std::vector<Item> items;
    std::vector<OpenRun> open;
    std::vector<Run> runs;
    struct {
        Vector2 screen{0};
        std::vector<DrawnShape> shapes;
        std::vector<Run> runs;
    } last;  // at the last call of FindChange
};
