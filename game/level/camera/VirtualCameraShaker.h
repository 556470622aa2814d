// A simple shake of the virtual camera on its object, for designers to call. A new shake doesn't stop the running one.
#pragma once
#include "engine/object/Component.h"

class VirtualCameraShaker : public Component {
public:
    float shakeIntensity = 1, shakeDuration = 0.5f;
    void Shake() { ShakeBy(shakeIntensity, shakeDuration / 2); }
    void ShakeLight() { ShakeBy(shakeIntensity / 2, shakeDuration / 4); }
    FIELDS(VirtualCameraShaker, Component, shakeIntensity, shakeDuration)
    OPERATIONS(VirtualCameraShaker, Shake, ShakeLight)

protected:
    void OnEnable() override;

private:
    void ShakeBy(float amplitude, float seconds);  // grows for so many seconds, and fades for as many
};
