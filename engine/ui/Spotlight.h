// Dims everything below it, except around the elements that have a SpotlightHole: for tutorials. Its colour and opacity can be
// animated like those of any picture; pointers go through it.
#pragma once
#include "engine/ui/Graphic.h"

class Spotlight : public Graphic {
public:
    static bool IsBright(Vector2 pixel);  // whether the pixel lies in a hole

    FIELDS(Spotlight, Graphic)

protected:
    float MeasureWidth() override { return 0; }
    float FitHeight(float) override { return 0; }
    void Draw(Brush&, const Rect& room) override;
};

class SpotlightHole : public Component {
public:
    float reach = 24;  // units beyond the element

    Rect GetRect() const;  // window pixels; empty if its object has no Element

    FIELDS(SpotlightHole, Component, reach)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
