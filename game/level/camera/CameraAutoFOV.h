// Keeps the road as wide on a tall screen as on the one it was framed for. It widens the virtual camera beside it, or else the
// main camera. On a window wider than that nothing changes: there is only more to see at the sides.
#pragma once
#include "engine/object/Component.h"

class CameraAutoFOV : public Component {
public:
    float referenceVerticalFOV = 60;       // degrees
    float referenceAspectRatio = 0.5625f;  // width by height

    /// The vertical field of view that shows as much from left to right on a screen of that aspect.
    float GetVerticalFOV(float aspect) const;

    FIELDS(CameraAutoFOV, Component, referenceVerticalFOV, referenceAspectRatio)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -1; }
};
