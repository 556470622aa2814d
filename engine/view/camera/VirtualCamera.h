// Describes a shot: where the camera stands, what it looks at, and its lens. Of all enabled ones, the one of the highest priority
// is live; the CameraBrain moves the real camera there.
#pragma once
#include "engine/object/Component.h"

/// Shakes the camera as a hand that holds it would; with amplitude 0 it is steady.
struct CameraNoise {
    float amplitude = 0, frequency = 0;
    Vector3 pivot{0};  // the point that it sways around, from the camera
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
    Ref<SceneObject> follow, lookAt;     // without these it keeps its object's place or direction
    Vector3 followOffset{0, 9, -9.2f};   // metres from the followed object
    Vector3 trackedOffset{0};            // the point that it looks at, from `lookAt` and turned with it
    float damping = 0;                   // seconds that it takes to catch up with `follow` and `lookAt`
    float fieldOfView = 60;
    CameraNoise noise;

    /// The shot for this moment, `seconds` after the last call.
    CameraShot Film(float seconds);
    void Settle() { hasFilmed = false; }  // the next shot catches up at once, without damping

    void SetPriority(int to) { priority = to; }

    FIELDS(VirtualCamera, Component, priority, follow, lookAt, followOffset, trackedOffset, damping, fieldOfView, noise)
    OPERATIONS(VirtualCamera, SetPriority)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Vector3 CatchUp(Vector3 last, Vector3 wanted, float seconds) const;

    Vector3 lastFollowed{0}, lastLookedAt{0};
    float swayed = 0;  // the time of the noise
    bool hasFilmed = false;
};
