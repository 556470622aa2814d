// Elements of the screen that go along with what happens in the battle. A canvas in the world hangs over its place by itself: Canvas.h.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class BoostsManager;

/// Keeps an element of the screen over an object, whose own it isn't. The element lies in the middle of its canvas.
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

/// Makes room above an element for the boosts that run: it sinks by a step for each.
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
