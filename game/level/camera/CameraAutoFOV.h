// Shows the road in its full width on every screen. In a window narrower than the reference it widens the field of view of the
// VirtualCamera on the same object, or else of the main camera. A wider window shows more at the sides; where the buttons stand there, the
// camera may also come nearer.
#pragma once
#include "engine/object/Component.h"

class CameraAutoFOV : public Component {
public:
    float referenceVerticalFOV = 60;       // degrees
    float referenceAspectRatio = 0.5625f;  // width by height
    float nearerWhenWide = 1;              // how many times larger the fight is in a window of 16 by 9, whose buttons are at the sides

    /// The vertical field of view that shows as much from left to right on a screen of that aspect.
    float GetVerticalFOV(float aspect) const;

    FIELDS(CameraAutoFOV, Component, referenceVerticalFOV, referenceAspectRatio, nearerWhenWide)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -1; }  // resizes first: others then read their usual lens from the camera

private:
    void Fit();
};
