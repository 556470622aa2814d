// The kit's parts that react to touches: a button with more events, a content that moves while its button is pressed, a picture
// with a hole that lets taps through, and an invisible area that blocks touches.
#pragma once
#include "engine/ui/Button.h"

class KV_ButtonEnhanced : public Button {
public:
    CallList<> onPointerDown, onPointerUp;  // while interactable
    CallList<> onInteractable, onNotInteractable;

    void SetInteractable(bool);

    FIELDS(KV_ButtonEnhanced, Button, onPointerDown, onPointerUp, onInteractable, onNotInteractable)
    OPERATIONS(KV_ButtonEnhanced, SetInteractable)

protected:
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
};

/// Moves the content of its button while that is pressed.
class KV_ButtonPressedDisplacement : public Component, public PointerPressed {
public:
    Needed<Element> content;
    Vector2 displacement{0, 20};  // units to the right and down

    FIELDS(KV_ButtonPressedDisplacement, Component, content, displacement)

protected:
    void OnCreate() override { pos = content->GetAnchoredPosition(); }
    void OnPointerDown(const PointerEvent&) override { MoveTo(pos + Vector2(displacement.x, -displacement.y)); }
    void OnPointerUp(const PointerEvent&) override { MoveTo(pos); }

private:
    void MoveTo(Vector2);
    Vector2 pos{0};
};

/// Blocks all touches except for taps inside its hole.
class KV_HoledRawImage : public Component, public PointerFilter {
public:
    Needed<Element> hole;
    Padding holePadding;
    bool HoleActive = true;
    Event<> TappedInside;

    Rect GetRect() const;  // of the hole, in pixels
    bool IsHit(Vector2 pixel) override;

    FIELDS(KV_HoledRawImage, Component, hole, holePadding, HoleActive)
};

/// An invisible area that catches every press.
class KV_InteractiveGraphic : public Component, public PointerPressed {
public:
    void OnPointerDown(const PointerEvent&) override {}
    void OnPointerUp(const PointerEvent&) override {}
    FIELDS(KV_InteractiveGraphic, Component)
};
