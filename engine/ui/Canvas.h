// A layer of the interface. Canvases of a higher order lie above the others; those of the same order follow the order of their
// objects. A canvas that is switched off (SetEnabled(false)) is neither drawn nor touched, but everything on it keeps running.
//
// On an element within another canvas it lifts that element above the rest, as a tutorial does with a button:
//   element.GetObject().Add<Canvas>().SetOrder(80);    and Destroy(canvas) puts it back.
//
// A canvas can also hang over a place in the world: {"name": "Lock", "Canvas": {"space": "World", "unitsPerMetre": 300},
// "layers": [...]} below a figure's object.
#pragma once
#include "engine/ui/Element.h"

enum class CanvasSpace : unsigned char { Screen, World };
NAMES(CanvasSpace, Screen, World)

class Canvas : public Component {
public:
    int GetSortOrder() const { return order.value_or(space == CanvasSpace::World ? -100 : 0); }  // the world's lie below the screens
    void SetOrder(int);
    bool IsInWorld() const { return space == CanvasSpace::World; }
    void SetOffset(Vector3 metres) { offset = metres; }  // from its object's place, for a canvas in the world
    void SetTouchable(bool to) { touchable = to; }  // false: pointers reach what lies behind the canvas
    Vector2 GetSize() const { return Get<Element>()->GetSize(); }  // units

    static void HangAll();  // moves all canvases of the world; the application calls it each frame, after the cameras have moved

    FIELDS(Canvas, Component, order, touchable, space, offset, unitsPerMetre)
    OPERATIONS(Canvas, SetOrder, SetTouchable)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    friend class Layout;
    friend class Element;
    friend class Pointer;
    void HangOver();

    std::optional<int> order;  // none: its element stays in its place among the others
    bool touchable = true;
    CanvasSpace space = CanvasSpace::Screen;
    Vector3 offset{0};         // metres from its object's place
    float unitsPerMetre = 0;   // scale of a canvas in the world, which shrinks with the distance; 0: the same size at any distance
    Matrix origin{1};
};
