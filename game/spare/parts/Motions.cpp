/*
 * Moves objects by an offset from a remembered start, by tweens, or by the pose of another object.
 * The start positions are read once, so a position set from elsewhere is overwritten by the next
 * update. Work that needs the final poses of a frame is done in OnAfterFrame().
 */
#include "game/spare/parts/Motions.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/system/Random.h"
#include "engine/time/Tween.h"
#include "engine/ui/Element.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/props/Turns.h"
#include "game/spare/library/KV_UtilityExtras.h"

REGISTER(FloatingEffect);
REGISTER(FloatingMove);
REGISTER(PingPongMover);
REGISTER(LockRotation);
REGISTER(RandomRotation);
REGISTER(LookAtCamera);
REGISTER(TrainController);
REGISTER(FollowLastFramesLateUpdate);

void FloatingEffect::OnFirstFrame() {
    if (!rectTransform) rectTransform = Get<Element>();
    if (rectTransform) originalPosition = rectTransform->GetAnchoredPosition();
}
void FloatingEffect::OnFrame() {
    // Added to the original position and not to the current one, so that no error builds up. An
    // amplitude of 10 swings between -10 and 10.
    if (rectTransform) rectTransform->SetAnchoredPosition(originalPosition + Vector2(0, floatAmplitude * std::sin(Time::Scaled() * floatSpeed)));
}

void FloatingMove::OnCreate() {
    if (!rectTransform) rectTransform = Get<Element>();
    if (!rectTransform) return;
    originalPosition = rectTransform->GetAnchoredPosition();
    Wander();
}
void FloatingMove::Wander() {
    // The square root spreads the points evenly over the disc: a random 0.25 gives half the
    // radius, which encloses a quarter of the area. Without it they would crowd at the centre.
    const Vector2 to = originalPosition + KV_Utility::RandomOnUnitCircle() * std::sqrt(Random::Range(0.f, 1.f)) * radius;
    // Completion calls Wander() again, so each arrival picks a new point around the same original
    // position.
    Tween::To(this, [this] { return rectTransform->GetAnchoredPosition(); }, [this](Vector2 at) { rectTransform->SetAnchoredPosition(at); }, to, 1,
              Clock::Real).SetSpeed(speedMove).SetEase(ease).OnComplete(this, &FloatingMove::Wander);
}

void PingPongMover::OnCreate() {
    startPosition = GetObject().GetPosition();
    // Replaces the configured isReverse.
    if (randomReverse) isReverse = Random::Range(0.f, 1.f) > 0.5f;
}
void PingPongMover::OnFrame() {
    // At speed 1, the times 0.5, 1, 1.5 and 2 give 0.5, 1, 0.5 and 0.
    const float there = 1 - std::abs(float(std::fmod(Time::Scaled() * speed, 2)) - 1);  // 0 to 1 and back
    GetObject().SetPosition(startPosition + Vector3(0, easeCurve.At(there) * (isReverse ? -magnitude : magnitude), 0));
}

void RandomRotation::OnEnable() { GetObject().SetDegrees({0, float(Random::Range(0, 360)), 0}); }

void LookAtCamera::OnAfterFrame() {
    Camera* camera = Camera::GetMain();
    if (!camera) return;
    SceneObject& object = GetObject();
    Face(object, camera->GetObject().GetPosition(), worldUp);
    // Multiplied on the right, so the rotation applies in the object's own axes, after it has been
    // turned to the camera.
    if (KeepOriginalRotation) object.SetTurn(object.GetTurn() * original);
    if (additionalRotation != Vector3(0)) object.SetTurn(object.GetTurn() * TurnFromDegrees(additionalRotation));
}

void TrainController::OnFrame() {
    Vector3 step = GetObject().GetAhead() * -trainSpeed * Time::Delta();
    // Turned once more, so that a train which faces back moves the same way.
    GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetTurn() * step);
}

void FollowLastFramesLateUpdate::OnFirstFrame() {
    if (!target) return SetEnabled(false);
    // Read before detaching, while it is still relative to the parent.
    rotationOffset = GetObject().GetLocalTurn();
    GetObject().SetParent(nullptr);
    // Stores the target's pose now; otherwise the next OnFrame() would put the object at the zero
    // position.
    OnAfterFrame();
}
void FollowLastFramesLateUpdate::OnFrame() {
    // This pose was stored at the end of the previous frame, which makes the delay.
    GetObject().SetPosition(lastFramePosition);
    GetObject().SetTurn(lastFrameTurn * rotationOffset);
}
void FollowLastFramesLateUpdate::OnAfterFrame() {
    // Once detached, the object no longer goes with its former parent, so it has to remove itself.
    if (!target) return Destroy(GetObject());
    lastFramePosition = target->GetPosition();
    lastFrameTurn = target->GetTurn();
}
