// Base class of what an element shows: the letters of a Label, the drawing of a Picture. An element has one at most.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/look/Tint.h"

class Brush;

class Graphic : public Component {
public:
    Element& GetElement() const { return *element; }

    /// Letters and silhouettes are drawn in this colour; the colours of a sprite are multiplied by it. Alpha is the opacity.
    Color GetColor() const { return tint.color; }
    void SetColor(const Color& to) { tint = to; }
    void ClearColor() { tint = {}; }  // back to the theme's colours
    float GetAlpha() const { return tint.color.a; }
    void SetAlpha(float to) { tint.color.a = to; }

    FIELDS(Graphic, Component, tint)
    OPERATIONS(Graphic, SetColor, SetAlpha)

protected:
    void OnCreate() override;
    void OnEnable() override { if (element) element->Resize(); }
    void OnDisable() override { if (element) element->Resize(); }
    void OnDestroy() override;

    friend class Layout;
    friend class InterfaceRenderer;
    virtual float MeasureWidth() = 0;             // the width that it would like to have, in units
    virtual float FitHeight(float width) = 0;     // its height at that width
    virtual void Draw(Brush&, const Rect& room) = 0;

    Tint tint;

private:
    Element* element = nullptr;
};
