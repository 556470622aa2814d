#include "game/audio_fx/props/Turns.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/system/Random.h"
#include "engine/view/camera/Camera.h"

REGISTER(FixedRotation);
REGISTER(LockRotation);
REGISTER(RandomRotation);
REGISTER(LookAtCamera);
REGISTER(LookAtTargetSceneObject);
REGISTER(FollowLastFramesLateUpdate);

static void Face(SceneObject& object, Vector3 target, Vector3 up) {
    const Vector3 way = target - object.GetPosition();
    if (glm::dot(way, way) > 1e-8f) object.SetTurn(TurnTowards(way, up == Vector3(0) ? Vector3(0, 1, 0) : up));
}

void RandomRotation::OnEnable() { GetObject().SetDegrees({0, float(Random::Range(0, 360)), 0}); }

void LookAtCamera::OnAfterFrame() {
    Camera* camera = Camera::GetMain();
    if (!camera) return;
    SceneObject& object = GetObject();
    Face(object, camera->GetObject().GetPosition(), worldUp);
    if (KeepOriginalRotation) object.SetTurn(object.GetTurn() * original);
    if (additionalRotation != Vector3(0)) object.SetTurn(object.GetTurn() * TurnFromDegrees(additionalRotation));
}

void LookAtTargetSceneObject::OnAfterFrame() {
    Ref<SceneObject> whom = target.GetValue();
    if (!whom) return;
    Face(GetObject(), whom->GetPosition(), worldUp);
    GetObject().SetTurn(GetObject().GetTurn() * TurnFromDegrees(postRotation));
}

void FollowLastFramesLateUpdate::OnFirstFrame() {
    if (!target) return SetEnabled(false);
    rotationOffset = GetObject().GetLocalTurn();
    GetObject().SetParent(nullptr);
    OnAfterFrame();
}
void FollowLastFramesLateUpdate::OnFrame() {
    GetObject().SetPosition(lastFramePosition);
    GetObject().SetTurn(lastFrameTurn * rotationOffset);
}
void FollowLastFramesLateUpdate::OnAfterFrame() {
    if (!target) return Destroy(GetObject());
    lastFramePosition = target->GetPosition();
    lastFrameTurn = target->GetTurn();
}
