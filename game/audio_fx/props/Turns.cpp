#include "game/audio_fx/props/Turns.h"
#include "engine/data/Registry.h"

REGISTER(FixedRotation);
REGISTER(LookAtTargetSceneObject);

void Face(SceneObject& object, Vector3 target, Vector3 up) {
    const Vector3 way = target - object.GetPosition();
    if (glm::dot(way, way) > 1e-8f) object.SetTurn(TurnTowards(way, up == Vector3(0) ? Vector3(0, 1, 0) : up));
}

void LookAtTargetSceneObject::OnAfterFrame() {
    Ref<SceneObject> whom = target.GetValue();
    if (!whom) return;
    Face(GetObject(), whom->GetPosition(), worldUp);
    GetObject().SetTurn(GetObject().GetTurn() * TurnFromDegrees(postRotation));
}
