// Lines of light in the world: between points that code sets, or behind an object that flies.
#pragma once
#include "engine/effect/SoftSpot.h"
#include "engine/object/Component.h"

class LineEffect : public Component {
public:
    float width = 0.05f;
    float endWidth = -1;  // as wide as it begins, if below 0
    Color lineColor;
    Color lineEnd{1, 1, 1, -1};  // as it begins, if not given
    float glow = 1;              // 0: a flat colour that covers, 1: light that is added
    std::vector<Vector3> points;
    bool isInWorld = true;       // or beside its object

    void SetPoints(std::span<const Vector3> to) { points.assign(to.begin(), to.end()); }
    void SetPoint(int index, Vector3 to) { if (std::size_t(index) < points.size()) points[index] = to; }
    void SetPointCount(int count) { points.resize(std::size_t(std::max(count, 0))); }

    static void PaintAll(SpriteView&, std::uint32_t layers);  // the renderer's
    FIELDS(LineEffect, Component, width, endWidth, lineColor, lineEnd, glow, points, isInWorld)

protected:
    void OnEnable() override;
    void OnDisable() override;
};

/// The way that its object came, fading. It ages on the game's time.
class TrailEffect : public Component {
public:
    float seconds = 0.2f;  // below 0 it is cut off, and nothing new is drawn
    float width = 0.1f;
    Color trailColor;
    Color trailEnd{1, 1, 1, 0};
    float glow = 1;

    void SetTime(float to) { seconds = to; }
    void Clear() { stops.clear(); }

    static void StepAll();                                    // the application's
    static void PaintAll(SpriteView&, std::uint32_t layers);  // the renderer's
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
