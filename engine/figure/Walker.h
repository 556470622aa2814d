// Walks its object ahead, steadily, and has the animators below it make fitting steps.
#pragma once
#include "engine/object/Component.h"

class Walker : public Component {
public:
    float pace = 1.6f;  // metres a second
    float speed = 1;     // of its time: the battle may run faster

    void SetSpeed(float to) { speed = to; }

    FIELDS(Walker, Component, pace)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
};
