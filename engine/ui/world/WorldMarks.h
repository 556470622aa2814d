// Draws the WorldBars and WorldLabels over the battle, below all screens.
#pragma once
#include "engine/object/Math.h"
#include <vector>

class Brush;
class WorldBar;
class WorldLabel;

class WorldMarks {
public:
    void Draw(Brush&, Vector2 pixels);
    static void HideBars(bool);  // for moments when the player should look at something else
    static bool AreBarsHidden();

private:
    /// Moves the brush to a point of the world. False if that lies behind the camera.
    bool StandAt(Brush&, const Vector3& place, float unitsPerMetre, float scale) const;
    void Draw(Brush&, const WorldBar&) const;
    void Draw(Brush&, WorldLabel&) const;

    Matrix seen{1};
    Vector2 screen{0};
    float metre = 1;  // pixels, at a distance of one
    bool isFlat = false;
    std::vector<WorldLabel*> labels;
};
