// Grows and shrinks to draw the eye, also in a pause.
#pragma once
#include "engine/object/Component.h"

class PulsingObject : public Component {
public:
    float pulseIntensity = 0.1f, pulseFrequency = 1;

    void Play() { SetEnabled(true); }
    void Stop();
    void DoPulsations(float count);

    FIELDS(PulsingObject, Component, pulseIntensity, pulseFrequency)
    OPERATIONS(PulsingObject, Play, Stop, DoPulsations)

protected:
    void OnFrame() override;

private:
    float time = 0;
};
