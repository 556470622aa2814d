// The camera on the train's last carriage. It sways while the train moves, and shakes while the gun fires.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"

class TD_TrainDetourManager;
class Train;

class TD_CameraController : public Component {
public:
    struct CameraEffect {
        float AmplitudeGain = 0, FrequencyGain = 0;  // metres, swings per second
        FIELDS(CameraEffect, NoBase, AmplitudeGain, FrequencyGain)
    };
    Needed<TD_TrainDetourManager> run;
    Needed<Train> train;
    CameraEffect effectGamePlaying, effectShooting;

    FIELDS(TD_CameraController, Component, run, train, effectGamePlaying, effectShooting)

protected:
    void OnFirstFrame() override;
    void OnAfterFrame() override;

private:
    Vector3 home{0};
    float amplitude = 0, swing = 0;
};
