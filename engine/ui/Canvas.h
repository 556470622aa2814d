// A layer of the interface. Those of a higher order lie above the others, equal ones as their objects follow each other.
// Switched off (SetEnabled(false)) it is neither drawn nor touched, but everything on it goes on.
//
// On an element within another canvas it lifts that element out of its place, as a tutorial does with a button:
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
    int GetSortOrder() const { return order.value_or(space == CanvasSpace::World ? -100 : 0); }  // below the screens
    void SetOrder(int);
    bool IsInWorld() const { return space == CanvasSpace::World; }
    void SetOffset(Vector3 metres) { offset = metres; }  // in the world
    void SetTouchable(bool to) { touchable = to; }  // off: pointers go through all of it
    Vector2 GetSize() const { return Get<Element>()->GetSize(); }  // units

    static void HangAll();  // the application's, when the cameras have moved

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

    std::optional<int> order;  // none: it stays where it is
    bool touchable = true;
    CanvasSpace space = CanvasSpace::Screen;
    Vector3 offset{0};         // metres from its object's place
    float unitsPerMetre = 0;   // grows and shrinks with the distance; 0: the same size everywhere
    Matrix origin{1};
};
