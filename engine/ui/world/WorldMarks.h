// Draws the bars and labels that hang over the battle, below all screens.
#pragma once
#include "engine/object/Math.h"
#include <vector>

class Brush;
class WorldBar;
class WorldLabel;

class WorldMarks {
public:
    void Draw(Brush&, Vector2 pixels);
    static void HideBars(bool);  // while the player is to look at something else
    static bool AreBarsHidden();

private:
    /// Sets the brush to a point of the world. False behind the camera.
    bool StandAt(Brush&, const Vector3& place, float unitsPerMetre, float scale) const;
    void Draw(Brush&, const WorldBar&) const;
    void Draw(Brush&, WorldLabel&) const;

    Matrix seen{1};
    Vector2 screen{0};
    float metre = 1;  // pixels, at a distance of one
    bool isFlat = false;
    std::vector<WorldLabel*> labels;
};
