// Things and ornaments that bob, drift or swing for ever.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Ease.h"
#include "engine/view/camera/Visibility.h"

class Element;

/// Bobs up and down beside its parent, while a camera sees it.
class FloatingObject : public Component, public VisibilityListener {
public:
    float amplitude = 1, frequency = 1;
    void OnSeen() override { SetEnabled(true); }
    void OnUnseen() override { SetEnabled(false); }
    FIELDS(FloatingObject, Component, amplitude, frequency)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    float startY = 0;
};

/// The same for an element of the interface.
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
