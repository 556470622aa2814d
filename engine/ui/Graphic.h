// What an element shows: the letters of a Label or the drawing of a Picture. One on each element.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/look/Tint.h"

class Brush;

class Graphic : public Component {
public:
    Element& GetElement() const { return *element; }

    /// Letters and silhouettes take the colour; a coloured sprite is shaded by it. Its fourth part is the opacity.
    Color GetColor() const { return tint.color; }
    void SetColor(const Color& to) { tint = to; }
    void ClearColor() { tint = {}; }  // as the theme has it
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
    virtual float MeasureWidth() = 0;             // as wide as it would like to be
    virtual float FitHeight(float width) = 0;     // how high it is in that width
    virtual void Draw(Brush&, const Rect& room) = 0;

    Tint tint;

private:
    Element* element = nullptr;
};
