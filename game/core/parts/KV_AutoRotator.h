// Keeps turning its object about one of the object's own axes. AutoRotator is only another name for it: prefer this one.
#pragma once
#include "engine/object/Component.h"

class KV_AutoRotator : public Component {
public:
    bool unscaledTime = false;
    bool randomSpeed = false;
    float angularSpeed = 0;  // degrees a second
    float angularSpeedMin = 0, angularSpeedMax = 0;
    bool randomAxis = false;
    Vector3 axis{0, 1, 0};

    static constexpr Limit limits[] = {{"angularSpeed", {}}};  // may be negative, to turn the other way
    FIELDS(KV_AutoRotator, Component, unscaledTime, randomSpeed, angularSpeed, angularSpeedMin, angularSpeedMax, randomAxis, axis)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
};
