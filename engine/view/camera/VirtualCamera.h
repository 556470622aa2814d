// A way to film: where from, what it looks at, with which lens. Of all that are switched on, the one of the highest
// priority is live; the CameraBrain moves the real camera there.
#pragma once
#include "engine/object/Component.h"

/// The hand that holds the camera: both gains 0 is a steady one.
struct CameraNoise {
    float amplitude = 0, frequency = 0;
    Vector3 pivot{0};  // what it sways about, beside the camera
    FIELDS(CameraNoise, NoBase, amplitude, frequency, pivot)
};

struct CameraShot {
    Vector3 at{0};
    Quaternion turn{1, 0, 0, 0};
    float fieldOfView = 60;
};

class VirtualCamera : public Component {
public:
    int priority = 0;
    Ref<SceneObject> follow, lookAt;     // none: its own place, its own turn
    Vector3 followOffset{0, 9, -9.2f};   // metres beside who it follows
    Vector3 trackedOffset{0};            // what it looks at, beside lookAt
    float damping = 0;                   // seconds that it takes to catch up
    float fieldOfView = 60;
    CameraNoise noise;

    /// Where it would film from at this moment, `seconds` after it was last asked.
    CameraShot Film(float seconds);
    void Settle() { hasFilmed = false; }  // the next shot catches up at once

    void SetPriority(int to) { priority = to; }
    void SetFollow(const Ref<SceneObject>& who) { follow = who; }
    void SetLookAt(const Ref<SceneObject>& who) { lookAt = who; }

    FIELDS(VirtualCamera, Component, priority, follow, lookAt, followOffset, trackedOffset, damping, fieldOfView, noise)
    OPERATIONS(VirtualCamera, SetPriority, SetFollow, SetLookAt)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Vector3 CatchUp(Vector3 last, Vector3 wanted, float seconds) const;

    Vector3 lastFollowed{0}, lastLookedAt{0};
    float swayed = 0;  // how long the hand has moved
    bool hasFilmed = false;
};
