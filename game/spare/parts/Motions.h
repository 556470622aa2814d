// Things that drift, swing, turn or follow by themselves.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Ease.h"

class Element;

/// An element that bobs up and down.
class FloatingEffect : public Component {
public:
    Ref<Element> rectTransform;  // its own, if nothing is set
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

/// Goes up and down between its place and as far as the curve says.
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

/// Keeps the turn that it was created with.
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

/// Faces the main camera when everything has moved. Switching it off leaves the object as it is.
class LookAtCamera : public Component {
public:
    Vector3 worldUp{0, 1, 0};
    bool KeepOriginalRotation = false;
    Vector3 additionalRotation{0};  // degrees, afterwards
    FIELDS(LookAtCamera, Component, worldUp, KeepOriginalRotation, additionalRotation)
protected:
    void OnFirstFrame() override { original = GetObject().GetTurn(); }
    void OnAfterFrame() override;
private:
    Quaternion original{1, 0, 0, 0};
};

/// Drives backwards.
class TrainController : public Component {
public:
    float trainSpeed = 0;  // metres a second
    FIELDS(TrainController, Component, trainSpeed)
protected:
    void OnFrame() override;
};

/// Leaves its parent and shows where the target was a frame ago. It goes when the target does.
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
