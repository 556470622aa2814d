// Turns the picture grey when the hero dies, until the level is unloaded.
#pragma once
#include "engine/time/Tween.h"

class DeathPostProcessing : public Component {
public:
    float timeAnimation = 1.5f;

    void UpdateSaturation(float);  // -100 grey to 0

    FIELDS(DeathPostProcessing, Component, timeAnimation)

protected:
    void OnFirstFrame() override;
    void OnDestroy() override { UpdateSaturation(0); }

private:
    void OnHeroDie();
    void OnLevelUnload();
    Tween animationSaturation;
};
