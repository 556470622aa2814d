// Moves its object ahead at a steady pace, and tells the Animators below it, so that their steps fit.
#pragma once
#include "engine/object/Component.h"

class Walker : public Component {
public:
    float pace = 1.6f;  // metres a second
    float speed = 1;     // a factor, for a battle that runs faster

    void SetSpeed(float to) { speed = to; }

    FIELDS(Walker, Component, pace)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
};
