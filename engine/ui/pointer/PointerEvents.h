// What a component on an element hears of fingers and the mouse: it derives from the interfaces that it needs.
//
//   class Crate : public Component, public PointerClicked { void OnPointerClick(const PointerEvent&) override; ... };
//
// Each goes to the nearest object upwards from what was hit that has such a component, and to all of them on that object.
#pragma once
#include "engine/object/Math.h"

struct PointerEvent {
    int id = 0;                 // of the touch
    Vector2 position{0}, delta{0}, pressedAt{0};  // window pixels, from the lower left
    float heldSeconds = 0;      // true time
};

/// Up comes to whoever had the down, wherever the finger is then.
struct PointerPressed {
    virtual void OnPointerDown(const PointerEvent&) = 0;
    virtual void OnPointerUp(const PointerEvent&) = 0;
protected:
    ~PointerPressed() = default;
};

/// Pressed and released here, and nobody dragged meanwhile.
struct PointerClicked {
    virtual void OnPointerClick(const PointerEvent&) = 0;
protected:
    ~PointerClicked() = default;
};

/// The finger moved by more than it trembles. What it had pressed gets its up first, and no click.
struct PointerDragged {
    virtual bool WantsDrag(Vector2 way) { (void)way; return true; }  // else the next one upwards is asked
    virtual void OnDragBegin(const PointerEvent&) = 0;
    virtual void OnDrag(const PointerEvent&) = 0;
    virtual void OnDragEnd(const PointerEvent&) = 0;
protected:
    ~PointerDragged() = default;
};

/// The latest that was pressed is the selected one, until something else is pressed.
struct PointerSelected {
    virtual void OnSelect() {}
    virtual void OnSelectedFrame() = 0;  // every frame
    virtual void OnDeselect() {}
protected:
    ~PointerSelected() = default;
};

/// Asked for every point within its element: one that says no lets it through to what lies below. For holes.
struct PointerFilter {
    virtual bool IsHit(Vector2 pixel) = 0;
protected:
    ~PointerFilter() = default;
};
