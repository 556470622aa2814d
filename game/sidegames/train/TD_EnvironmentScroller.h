// Moves the land past the train, which itself stands still: the object's children are stretches of land that drift away and
// return at the other end.
#pragma once
#include "engine/object/Component.h"

class TD_TrainDetourManager;

class TD_EnvironmentScroller : public Component {
public:
    Needed<TD_TrainDetourManager> run;
    float speed = 10;             // metres a second
    float accelerationTime = 3;   // seconds to reach this speed, or to stop
    float length = 40.38f;        // of each stretch
    float startPositionZ = -80;   // where the first one begins

    float CurrentEnvironmentSpeed() const { return currentEnvironmentSpeed; }

    FIELDS(TD_EnvironmentScroller, Component, run, speed, accelerationTime, length, startPositionZ)

protected:
    void OnEnable() override { Place(); }
    void OnFrame() override;

private:
    void Place();
    float currentEnvironmentSpeed = 0, travelled = 0;
};
