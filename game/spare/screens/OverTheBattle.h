// Elements of the screen that follow the battle. A canvas that is itself placed in the world doesn't need them: see Canvas.h.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class BoostsManager;

/// Keeps an element of the screen over an object in the world. The element must be anchored to the middle of its canvas.
class UIScreenFromWorldTarget : public Component {
public:
    Ref<SceneObject> target;
    Vector3 worldOffset{0}, screenOffset{0};  // metres; units to the right and up

    void SetTargetSceneObject(const Ref<SceneObject>& to) { target = to; }

    FIELDS(UIScreenFromWorldTarget, Component, target, worldOffset, screenOffset)
    OPERATIONS(UIScreenFromWorldTarget, SetTargetSceneObject)

protected:
    void OnAfterFrame() override;
};

/// Moves an element down by sizeBoost for each active boost, to make room for the boosts above it.
class HUBMoveBoost : public Component {
public:
    float initalPositionY = -357, sizeBoost = 67;  // units
    Needed<BoostsManager> boostsManager;

    void UpdatePosition();

    FIELDS(HUBMoveBoost, Component, initalPositionY, sizeBoost, boostsManager)
    OPERATIONS(HUBMoveBoost, UpdatePosition)

protected:
    void OnFirstFrame() override;

private:
    Tween moveHubAnimation;
};
