// Turns the upper body of a figure towards a target, in addition to its animation.
#pragma once
#include "engine/object/Component.h"

class UpperBodyAimGeneric : public Component {
public:
    Ref<SceneObject> spineBone;      // needed: a joint of the figure
    Ref<SceneObject> characterRoot;  // its own object, if nothing is set
    Ref<SceneObject> target;
    Vector3 targetOffset{0, 1.2f, 0};
    float aimWeight = 1;
    float yawOffsetDeg = 0, pitchOffsetDeg = 0, rollOffsetDeg = 0;
    float yawGain = 1, pitchGain = 1;
    float maxYawDeg = 45, maxPitchDeg = 25;

    void SetTarget(const Ref<SceneObject>& to) { target = to; }
    void SetAiming(bool isOn) { aimWeight = isOn ? aimingWeight : 0; }

    FIELDS(UpperBodyAimGeneric, Component, spineBone, characterRoot, target, targetOffset, aimWeight, yawOffsetDeg, pitchOffsetDeg,
           rollOffsetDeg, yawGain, pitchGain, maxYawDeg, maxPitchDeg)
    OPERATIONS(UpperBodyAimGeneric, SetTarget, SetAiming)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnAfterFrame() override;

private:
    static constexpr float aimingWeight = 0.75f;
    Quaternion TurnToTarget() const;

    float smoothWeight = 0;
};
