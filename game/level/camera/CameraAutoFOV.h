// Keeps the road as wide on a tall screen as on the one it was framed for. It widens the virtual camera beside it, or else the
// main camera. On a window wider than that there is more to see at the sides; one with its buttons there may bring the fight nearer.
#pragma once
#include "engine/object/Component.h"

class CameraAutoFOV : public Component {
public:
    float referenceVerticalFOV = 60;       // degrees
    float referenceAspectRatio = 0.5625f;  // width by height
    float nearerWhenWide = 1;              // so many times as large, on a window of 16 by 9: its buttons are at the sides

    /// The vertical field of view that shows as much from left to right on a screen of that aspect.
    float GetVerticalFOV(float aspect) const;

    FIELDS(CameraAutoFOV, Component, referenceVerticalFOV, referenceAspectRatio, nearerWhenWide)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -1; }  // who knows its usual lens hears of a new window after it

private:
    void Fit();
};
