// Interfaces for components that react to fingers and the mouse. Derive from those that you need:
//
//   class Crate : public Component, public PointerClicked { void OnPointerClick(const PointerEvent&) override; ... };
//
// An event goes to the nearest object, upwards from what was hit, that has such a component, and to all such components on it.
#pragma once
#include "engine/object/Math.h"

struct PointerEvent {
    int id = 0;                 // of the touch
    Vector2 position{0}, delta{0}, pressedAt{0};  // window pixels, from the lower left
    float heldSeconds = 0;      // true time
    bool isCanceled = false;    // the finger has left since the game was hidden: whatever it drags goes back
};

/// The component that got OnPointerDown also gets OnPointerUp, wherever the finger is then.
struct PointerPressed {
    virtual void OnPointerDown(const PointerEvent&) = 0;
    virtual void OnPointerUp(const PointerEvent&) = 0;
protected:
    ~PointerPressed() = default;
};

/// Called when the finger was pressed and released on the object, without a drag in between.
struct PointerClicked {
    virtual void OnPointerClick(const PointerEvent&) = 0;
protected:
    ~PointerClicked() = default;
};

/// Called when the finger moves farther than it trembles. The object that it had pressed gets OnPointerUp first, and no click.
struct PointerDragged {
    virtual bool WantsDrag(Vector2 way) { (void)way; return true; }  // false: the next object upwards is asked
    virtual void OnDragBegin(const PointerEvent&) = 0;
    virtual void OnDrag(const PointerEvent&) = 0;
    virtual void OnDragEnd(const PointerEvent&) = 0;
protected:
    ~PointerDragged() = default;
};

/// The object that was pressed last is selected, until something else is pressed.
struct PointerSelected {
    virtual void OnSelect() {}
    virtual void OnSelectedFrame() = 0;  // every frame
    virtual void OnDeselect() {}
protected:
    ~PointerSelected() = default;
};

/// Makes holes in an element: where IsHit returns false, the pointer reaches what lies below.
struct PointerFilter {
    virtual bool IsHit(Vector2 pixel) = 0;
protected:
    ~PointerFilter() = default;
};
