// What elements draw with. Lengths are units of the element that is being drawn, from its upper left; y down.
#pragma once
#include "engine/ui/draw/ShapeList.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/Surface.h"
#include "engine/ui/look/TextLook.h"
#include "engine/ui/look/Tint.h"
#include <string>

class Atlas;
class Sprite;

/// A picture's drawing and colours, worked out for an ink.
struct IconLook {
    std::string drawing;
    Color above, below;
    bool isSilhouette = true;
    static IconLook Of(const std::string& name, const Ink&);  // of a sprite, or of a drawing itself
    static IconLook Of(const Sprite&, const Ink&);
    void Colour(const Tint&);
};

class Brush {
public:
    /// Passed on from an element to those below it.
    struct State {
        Vector2 corner{0}, across{1, 0}, down{0, -1};  // pixels: of the upper left, and of one unit each way
        Vector4 clip{0};                               // left, low, right, high, in pixels
        float alpha = 1;
        Color lip{0, 0, 0, 0};                         // of the button it lies on: what lies there is outlined in it
        bool isGrey = false;
    } state;

    Brush(Atlas& atlas, ShapeList& shapes) : atlas(atlas), shapes(shapes) {}

    void Box(const Rect&, const Surface&, const Tint& = {});
    void Icon(const IconLook&, const Rect&, const Ink&, bool isOutlined = true);
    /// Beginning at x, around that middle line.
    void Line(const TextLines&, const TextLine&, Vector2 from, const Ink&, const Tint&);
    void Live(unsigned texture, const Rect&);

private:
    Shape Begin(const Rect&) const;
    ShapeColor Paint(Color, float alpha = 1) const;
    Color GetLine(const Ink& ink) const { return state.lip.a > 0 ? state.lip : ink.line; }

    Atlas& atlas;
    ShapeList& shapes;
};
