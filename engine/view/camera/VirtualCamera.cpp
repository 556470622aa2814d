#include "engine/view/camera/VirtualCamera.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"

REGISTER(VirtualCamera);

void VirtualCamera::OnEnable() { Statics<Roster<VirtualCamera>>().Enter(*this); Settle(); }
void VirtualCamera::OnDisable() { Statics<Roster<VirtualCamera>>().Leave(*this); }

Vector3 VirtualCamera::CatchUp(Vector3 last, Vector3 wanted, float seconds) const {
    return damping > 0 && hasFilmed ? glm::mix(wanted, last, std::exp(-seconds * 4.6f / damping)) : wanted;  // then a hundredth is left
}

/// A smooth, irregular movement between -1 and 1, different for each channel.
static float SwayAt(float time, int channel) {
    float a = float(channel) * 1.7f;
    return 0.5f * std::sin(time * 2.9f + a) + 0.3f * std::sin(time * 6.1f + a * 2.3f) + 0.2f * std::sin(time * 13.7f + a * 3.1f);
}

CameraShot VirtualCamera::Film(float seconds) {
    const SceneObject& own = GetObject();
    CameraShot shot{own.GetPosition(), own.GetTurn(), fieldOfView};
    if (follow) {
        lastFollowed = CatchUp(lastFollowed, follow->GetPosition(), seconds);
        shot.at = lastFollowed + followOffset;
    }
    if (lookAt) {
        lastLookedAt = CatchUp(lastLookedAt, lookAt->GetPosition() + lookAt->GetTurn() * trackedOffset, seconds);
        shot.turn = TurnTowards(lastLookedAt - shot.at);
    }
    hasFilmed = true;
    if (noise.amplitude != 0) {
        swayed += seconds * noise.frequency;
        Vector3 tilt = Vector3(SwayAt(swayed * 3, 0), SwayAt(swayed * 3, 1), SwayAt(swayed * 3, 2)) * noise.amplitude;
        Quaternion sway = TurnFromDegrees(tilt * Vector3(1.2f, 1.2f, 0.8f));
        shot.at += shot.turn * (Vector3(SwayAt(swayed * 3, 3), SwayAt(swayed * 3, 4), 0) * noise.amplitude * 0.12f + noise.pivot - sway * noise.pivot);
        shot.turn = shot.turn * sway;
    }
    return shot;
}
