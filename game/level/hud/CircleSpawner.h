// Shows a ring that spreads wherever the player touches the screen.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class Element;

class CircleSpawner : public Component {
public:
    Needed<Template> circleTemplate;  // of a CircleInput
    float lifeTime = 0.5f;
    FIELDS(CircleSpawner, Component, circleTemplate, lifeTime)

protected:
    void OnCreate() override;
    void OnFrame() override;
};

/// One of the rings. It lives on true time, so that it also spreads in a pause.
class CircleInput : public Component {
public:
    void Setup(float seconds);
    FIELDS(CircleInput, Component)

protected:
    void OnDisable() override;

private:
    void Go(float scale, float alpha, float seconds);
    std::array<Tween, 3> running;
};
