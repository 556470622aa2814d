// Shows the road in its full width on every screen: on one taller than the reference it widens the lens of the VirtualCamera beside it,
// or else of the main camera. A wider window shows more at the sides. Where its buttons stand there, the fight may also be larger.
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
