// Components that keep an object upright, or turn it towards a target.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

/// Turns the object towards a point.
void Face(SceneObject&, Vector3 target, Vector3 up);

/// Keeps the object's rotation in the world, however its parent turns.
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
