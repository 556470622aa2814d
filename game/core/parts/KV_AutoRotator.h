// Turns its object for ever, about an axis of its own. Take this one: AutoRotator only is another name for it.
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

    static constexpr Limit limits[] = {{"angularSpeed", {}}};  // below 0 the other way round
    FIELDS(KV_AutoRotator, Component, unscaledTime, randomSpeed, angularSpeed, angularSpeedMin, angularSpeedMax, randomAxis, axis)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
};
