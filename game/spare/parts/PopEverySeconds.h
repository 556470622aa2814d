// Repeats a punch animation of its object to draw attention to it, also in a pause.
#pragma once
#include "game/core/animations/KV_UtilityAnimations.h"

class PopEverySeconds : public Component {
public:
    KV_SharedFloatReference duration = 0.5f, intensity = 0.2f;
    float popEverySeconds = 5;

    FIELDS(PopEverySeconds, Component, duration, intensity, popEverySeconds)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<KV_UtilityAnimations> animations;
    float seconds = 0;
};
