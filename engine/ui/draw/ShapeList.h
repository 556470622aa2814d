// The shapes of a frame in drawing order, put together into few draw calls: each joins the last run of its kind, unless it
// touches something that was drawn since then.
#pragma once
#include "engine/ui/draw/DrawnShape.h"
#include <vector>

class ShapeList {
public:
    struct Run {
        std::uint32_t kind = 0, begin = 0, end = 0;
    };

    void Begin(Vector2 screenSize);  // pixels
    /// A shape that covers the whole screen takes away all that lies below it.
    void Add(std::uint32_t kind, const DrawnShape&);
    /// An even box without holes hides the world behind it.
    void Hide(const DrawnShape& box);
    void Sort();  // then they can be drawn run by run
    const std::vector<DrawnShape>& GetShapes() const { return sorted; }
    const std::vector<Run>& GetRuns() const { return runs; }
    float GetHidden() const { return hidden; }  // pixels from the lower edge up that show nothing of the world

private:
    static constexpr std::uint32_t none = ~0u;
    struct Item {
        Vector4 bounds{0};
        std::uint32_t run = 0, next = none;  // in its run, the latest first
    };
    struct OpenRun {
        Vector4 bounds{0};
        std::uint32_t kind = 0, latest = none, count = 0;
    };
    bool Touches(const OpenRun&, const Vector4& bounds) const;

    Vector2 screen{0};
    float hidden = 0;
    std::vector<DrawnShape> shapes, sorted;
    std::vector<Item> items;
    std::vector<OpenRun> open;
    std::vector<Run> runs;
};
