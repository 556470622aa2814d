// Things that stay upright, or face somebody.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

/// Turns it towards a point.
void Face(SceneObject&, Vector3 target, Vector3 up);

/// Keeps its turn in the world, whatever it hangs on.
class FixedRotation : public Component {
public:
    Vector3 fixedRotation{0};  // degrees
    FIELDS(FixedRotation, Component, fixedRotation)
protected:
    void OnAfterFrame() override { GetObject().SetDegrees(fixedRotation); }
};

class LookAtTargetSceneObject : public Component {
public:
    KV_SharedSceneObjectReference target;
    Vector3 worldUp{0, 1, 0}, postRotation{0};
    FIELDS(LookAtTargetSceneObject, Component, target, worldUp, postRotation)
protected:
    void OnAfterFrame() override;
};
