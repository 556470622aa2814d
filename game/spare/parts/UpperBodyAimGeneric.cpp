/*
 * Adds a limited turn towards a target to a spine bone. OnFrame moves smoothWeight towards the
 * wanted weight, then OnAfterFrame chooses the next wanted weight and applies the turn that
 * TurnToTarget computes, scaled by smoothWeight.
 */
#include "game/spare/parts/UpperBodyAimGeneric.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

REGISTER(UpperBodyAimGeneric);

void UpperBodyAimGeneric::OnCreate() {
    if (!characterRoot) characterRoot = &GetObject();
    if (spineBone) return;
    Log::Warning("[UpperBodyAimGeneric] Missing spineBone reference.");
    SetEnabled(false);
}

void UpperBodyAimGeneric::OnFrame() {
    // The weight changes by at most 10 a second, so going from 0 to 0.75 takes at least 0.075
    // seconds and the body doesn't snap round.
    const float goal = target ? std::clamp(aimWeight, 0.f, 1.f) : 0, most = 10 * Time::Delta();
    smoothWeight += std::clamp(goal - smoothWeight, -most, most);
}

/// Aims only at targets at a lower z, against the hero's way along the road. Once the weight has faded to 0, only SetAiming()
/// starts it again.
void UpperBodyAimGeneric::OnAfterFrame() {
    if (!spineBone || !characterRoot || !target || smoothWeight <= 0) return;
    aimWeight = target->GetPosition().z < GetObject().GetPosition().z ? aimingWeight : 0;
    const SceneObject& above = spineBone->GetParent() ? *spineBone->GetParent() : *characterRoot;
    // Expresses the world turn in the axes of the bone's parent, or of characterRoot if the bone
    // has none.
    const Quaternion local = glm::inverse(above.GetTurn()) * TurnToTarget() * above.GetTurn();
    // Slerp from the identity takes a share of the turn: at a weight of 0.75, 40 degrees become
    // 30.
    spineBone->SetLocalTurn(spineBone->GetLocalTurn() * glm::slerp(Quaternion(1, 0, 0, 0), local, smoothWeight));
}

Quaternion UpperBodyAimGeneric::TurnToTarget() const {
    const Vector3 ahead = characterRoot->GetAhead(), right = characterRoot->GetRight(), up = characterRoot->GetUp();
    const Vector3 way = target->GetPosition() + targetOffset - spineBone->GetPosition();
    const float x = glm::dot(way, right), y = glm::dot(way, up), z = glm::dot(way, ahead);
    // The lower bound for z treats a target behind the character as one far to the side, so yaw
    // stays within 90 degrees either way.
    const float yaw = glm::degrees(std::atan2(x, std::max(z, 0.0001f))), pitch = glm::degrees(std::atan2(y, std::sqrt(x * x + z * z)));
    // Offset comes before gain, and the limit last: a yaw of 30 with offset 10 and gain 2 gives
    // 80, cut to 45 by default.
    const float yawDegrees = std::clamp((yaw + yawOffsetDeg) * yawGain, -maxYawDeg, maxYawDeg);
    const float pitchDegrees = std::clamp((pitchOffsetDeg - pitch) * pitchGain, -maxPitchDeg, maxPitchDeg);
    return glm::angleAxis(glm::radians(yawDegrees), up) * glm::angleAxis(glm::radians(pitchDegrees), right) *
           glm::angleAxis(glm::radians(rollOffsetDeg), ahead);
}
