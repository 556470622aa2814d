// Lines of light in the world: a LineEffect between points that code sets, a TrailEffect behind an object that flies.
#pragma once
#include "engine/effect/SoftSpot.h"
#include "engine/object/Component.h"

class LineEffect : public Component {
public:
    float width = 0.05f;
    float endWidth = -1;  // below 0: the same as `width`
    Color lineColor;
    Color lineEnd{1, 1, 1, -1};  // by default `lineColor`
    float glow = 1;              // 0: an opaque colour, 1: light that is added
    std::vector<Vector3> points;
    bool isInWorld = true;       // false: `points` are relative to its object

    void SetPoints(std::span<const Vector3> to) { points.assign(to.begin(), to.end()); }
    void SetPoint(int index, Vector3 to) { if (std::size_t(index) < points.size()) points[index] = to; }
    void SetPointCount(int count) { points.resize(std::size_t(std::max(count, 0))); }

    static void PaintAll(SpriteView&, std::uint32_t layers);  // called by the renderer
    FIELDS(LineEffect, Component, width, endWidth, lineColor, lineEnd, glow, points, isInWorld)

protected:
    void OnEnable() override;
    void OnDisable() override;
};

/// A fading trail behind its object, which ages in the game's time.
class TrailEffect : public Component {
public:
    float seconds = 0.2f;  // how long each part of it is seen; below 0 there is no trail
    float width = 0.1f;
    Color trailColor;
    Color trailEnd{1, 1, 1, 0};
    float glow = 1;

    void SetTime(float to) { seconds = to; }
    void Clear() { stops.clear(); }

    static void StepAll();                                    // called by the application each frame
    static void PaintAll(SpriteView&, std::uint32_t layers);  // called by the renderer
    FIELDS(TrailEffect, Component, seconds, width, trailColor, trailEnd, glow)
    OPERATIONS(TrailEffect, SetTime, Clear)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Stop {
        Vector3 at;
        float age;
    };
    std::vector<Stop> stops;  // the latest last
};
