// Components that move their object by themselves: float, swing, turn or follow.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Ease.h"

class Element;

/// An element that bobs up and down.
class FloatingEffect : public Component {
public:
    Ref<Element> rectTransform;  // by default the one on this object
    float floatSpeed = 1, floatAmplitude = 10;
    FIELDS(FloatingEffect, Component, rectTransform, floatSpeed, floatAmplitude)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Vector2 originalPosition{0};
};

/// An element that wanders about within a circle, also in a pause.
class FloatingMove : public Component {
public:
    Ref<Element> rectTransform;
    float radius = 10, speedMove = 10;  // units, and units a second
    Ease ease = Ease::InOutSine;
    FIELDS(FloatingMove, Component, rectTransform, radius, speedMove, ease)

protected:
    void OnCreate() override;

private:
    void Wander();
    Vector2 originalPosition{0};
};

/// Moves up and down between its start position and the height that easeCurve and magnitude give.
class PingPongMover : public Component {
public:
    float speed = 1, magnitude = 0.5f;
    bool isReverse = false, randomReverse = false;
    Curve easeCurve;
    FIELDS(PingPongMover, Component, speed, magnitude, isReverse, randomReverse, easeCurve)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    Vector3 startPosition{0};
};

/// Keeps the rotation that its object was created with.
class LockRotation : public Component {
public:
    FIELDS(LockRotation, Component)
protected:
    void OnCreate() override { initialRotation = GetObject().GetTurn(); }
    void OnFrame() override { GetObject().SetTurn(initialRotation); }
private:
    Quaternion initialRotation{1, 0, 0, 0};
};

class RandomRotation : public Component {
public:
    FIELDS(RandomRotation, Component)
protected:
    void OnEnable() override;
};

/// Turns its object to the main camera after everything has moved. When disabled, the object keeps its latest rotation.
class LookAtCamera : public Component {
public:
    Vector3 worldUp{0, 1, 0};
    bool KeepOriginalRotation = false;
    Vector3 additionalRotation{0};  // degrees, applied last
    FIELDS(LookAtCamera, Component, worldUp, KeepOriginalRotation, additionalRotation)
protected:
    void OnFirstFrame() override { original = GetObject().GetTurn(); }
    void OnAfterFrame() override;
private:
    Quaternion original{1, 0, 0, 0};
};

/// Moves its object backwards at a constant speed.
class TrainController : public Component {
public:
    float trainSpeed = 0;  // metres a second
    FIELDS(TrainController, Component, trainSpeed)
protected:
    void OnFrame() override;
};

/// Detaches its object from the parent, and makes it follow the target one frame behind. It is destroyed together with the target.
class FollowLastFramesLateUpdate : public Component {
public:
    Ref<SceneObject> target;
    FIELDS(FollowLastFramesLateUpdate, Component, target)
protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnAfterFrame() override;
private:
    Quaternion rotationOffset{1, 0, 0, 0}, lastFrameTurn{1, 0, 0, 0};
    Vector3 lastFramePosition{0};
};
